/** What tells this phone from others, whoever asks. */
export const device = {
  id: 'stand-in-phone',
  /** When it was switched on: milliseconds, as text. It stays on while pages come and go. */
  startTime: String(Date.UTC(2026, 0, 1)),
};
