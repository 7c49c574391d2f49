import type { CallFailure } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import type content from './texts/rm-appointment.en.json';

export type Texts = (typeof content)['RmAppointment'];

const load = textsOf<typeof content>('rm-appointment');

/** All screens share their texts. */
export const loadTexts = () => load('RmAppointment');

/** Why the diary has not changed. */
export function reasonOf({ status, customCode }: CallFailure, texts: Texts): string {
  const known: Readonly<Record<string, string>> = texts.Txt_Refusals;
  return known[customCode] ?? (status === null ? texts.Err_Offline : texts.Txt_RMAppointment_AssistanceError);
}
