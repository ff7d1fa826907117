/**
 * Shifts a position by an offset that varies smoothly from place to place. The two shift functions
 * give that offset in metres, as a polynomial plus sine waves, and `toMapCoordinates` turns it
 * into degrees using the earth's curvature at that latitude. Nothing marks a result as converted,
 * so converting twice shifts it twice.
 */
export interface Coordinates {
  longitude: number
  latitude: number
}

const axis = 6378245
const eccentricity = 0.00669342162296594323

/**
 * Converts GPS coordinates (WGS-84) to those of Chinese maps (GCJ-02), which differ by some hundred metres. The
 * platform, its stored places and the map apps use the latter.
 */
export function toMapCoordinates({ longitude, latitude }: Coordinates): Coordinates {
  // The limits are exclusive and form a plain rectangle, not the border.
  const isInChina = longitude > 72.004 && longitude < 137.8347 && latitude > 0.8293 && latitude < 55.8271
  if (!isInChina) return { longitude, latitude }
  const x = longitude - 105
  const y = latitude - 35
  const radians = (latitude / 180) * Math.PI
  const magic = 1 - eccentricity * Math.sin(radians) ** 2
  const north = (axis * (1 - eccentricity)) / (magic * Math.sqrt(magic))
  const east = (axis / Math.sqrt(magic)) * Math.cos(radians)
  // Metres divided by the radius give radians, then degrees: at longitude 116.403988, latitude
  // 39.914266, about 534 m east becomes 0.006244°.
  return {
    longitude: longitude + (eastShift(x, y) * 180) / (east * Math.PI),
    latitude: latitude + (northShift(x, y) * 180) / (north * Math.PI),
  }
}

/**
 * `length` is half a period: for value 6, the part [160, 12] peaks and adds 160 · 2/3 ≈ 106.7.
 */
function waves(value: number, ...parts: [height: number, length: number][]) {
  const sum = parts.reduce(
    (total, [height, length]) => total + height * Math.sin((value * Math.PI) / length),
    0,
  )
  return (sum * 2) / 3
}

function northShift(x: number, y: number) {
  return (
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.1 * x * y +
    0.2 * Math.sqrt(Math.abs(x)) +
    waves(x, [20, 1 / 6], [20, 1 / 2]) +
    waves(y, [20, 1], [40, 3], [160, 12], [320, 30])
  )
}

function eastShift(x: number, y: number) {
  return (
    300 +
    x +
    2 * y +
    0.1 * x * x +
    0.1 * x * y +
    0.1 * Math.sqrt(Math.abs(x)) +
    waves(x, [20, 1 / 6], [20, 1 / 2], [20, 1], [40, 3], [150, 12], [300, 30])
  )
}
