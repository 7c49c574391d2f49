import { KT } from '#legacy/record/record';

export const settings = () => KT.getPnttConfig();

/** Markets switch off what they don't offer. */
export const isOn = (setting: keyof ReturnType<typeof settings>): boolean => settings()[setting] === 'true';

/** Whether anything is left. */
export const isOffered = (): boolean =>
  isOn('pntApiTmplSecEnabled') || isOn('pntTfrSecEnabled') || isOn('pntPmtSecEnabled');
