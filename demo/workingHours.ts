const hour = 3_600_000

/**
 * Samples are as old as the platform needs them, counted back from its start. Orders of earlier days were still placed
 * and packed by day, whenever that start was: the same date and sequence, between 8 and 21 o'clock.
 */
export function atWork(at: number): number {
  const midnight = new Date(at).setHours(0, 0, 0, 0)
  if (midnight >= new Date().setHours(0, 0, 0, 0)) return at
  // Not every day begins with the same minute.
  const opened = midnight + 8 * hour + (((midnight / hour) * 2677 * 1000) % hour)
  return Math.round(opened + (at - midnight) * 0.49)
}
