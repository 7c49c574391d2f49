import { textsOf } from '#core/controls/page-texts';
import type content from './texts/rm-appointment.en.json';

export type Texts = (typeof content)['RmAppointment'];

const load = textsOf<typeof content>('rm-appointment');

/** All screens share their texts. */
export const loadTexts = () => load('RmAppointment');
