const hour = 3_600_000

/**
 * Moves the time of a sample order into working hours, 8 to 21 o'clock of the same day. Samples are dated back from the
 * platform's start, which may be at night. Their sequence stays, and times of today stay as they are.
 */
export function atWork(at: number): number {
  const midnight = new Date(at).setHours(0, 0, 0, 0)
  if (midnight >= new Date().setHours(0, 0, 0, 0)) return at
  // Not every day begins with the same minute.
  const opened = midnight + 8 * hour + (((midnight / hour) * 2677 * 1000) % hour)
  return Math.round(opened + (at - midnight) * 0.49)
}
