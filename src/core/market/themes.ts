/** Words behind "lumora-theme-" in the class of a page. */
export const THEME_DEFAULT = 'default';
export const THEME_ZORV_TQN = 'zorvtqn';
export const ZORV_HNW = 'zorvhnw';

/** By customer segment; all others have the default theme. */
export const themes: Readonly<Record<string, string>> = {
  HNW: ZORV_HNW,
  TQN: THEME_ZORV_TQN,
  KRQ: 'brimlow',
};
