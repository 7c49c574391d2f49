/** The feedback survey: its values, which the phone keeps, and when each user was last asked. */
import { textToBase64 } from '#base/crypto/base64';
import { local } from '#base/storage';
import { plugin } from '../core/plugin';
import { to } from '../core/receivers';

const survey = plugin('OpinionLabPlugin');

const day = 86_400_000;

type Flag = 'true' | 'false' | '';

/** Replaces the records of all users. Without a user nothing remains. */
function keepRecord(
  userId: string,
  date: Date | '' = '',
  feedbackFlag: Flag = '',
  feedbackCountFlag: Flag = '',
): void {
  const record = { date, feedbackFlag, feedbackCountFlag };
  local.setItem('opinionLabUserDetail', JSON.stringify(userId ? { [userId]: [record] } : {}));
}

export const feedback = {
  insertOpinionLabValues: survey('insertOpinion', (values?: string | null) => [
    values && textToBase64(values),
  ]).tell(),
  getOpinionLabValues: survey('getOpinion').legacy(to('KT.opinionLab.setOpinionLabValues')),

  _setUserDetailsUpgrade: keepRecord,
  /** Takes over what older versions kept: the day of the last survey, counted from the first of 1970. */
  setOpinionLabDateInLocalStorage: (userId: string, days: number): void =>
    keepRecord(userId, new Date(days * day), 'true', 'false'),
};
