import { type DateInput, getDateString } from '#base/dates';

const constants = {
  date100: 'DD/MM/YYYY',
  date101: 'YYYY-MM-DD',
  date102: 'YYYY-MM-DD',
  date103: 'MMMM DD, YYYY',
  date104: 'MM/DD/YYYY',
  date105: 'DD/MM/YYYY',
} as const;

export const DateUtil = {
  constants,

  /** The bank's "YYYYMMDD" in one of the formats; null for any other. */
  format: (date: string, format: string): string | null =>
    Object.values<string>(constants).includes(format) ? getDateString(date, format, 'YYYYMMDD') : null,
};

export const getFormattedDate = (date: DateInput, format: string): string => getDateString(date, format);
