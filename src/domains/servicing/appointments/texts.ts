import { type CallFailure, reasonIn } from '#core/calls/failure';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/rm-appointment.en.json';

export type Texts = (typeof content)['RmAppointment'];

const load = textsOf('rm-appointment', content);

/** All screens share their texts. */
export const loadTexts = () => load('RmAppointment');

/** Why the diary has not changed. */
export const reasonOf = (why: CallFailure, texts: Texts): string =>
  reasonIn(why, texts) ?? texts.Txt_RMAppointment_AssistanceError;
