import { map } from 'rxjs';
import { textsOf } from '#core/controls/page-texts';
import content from './texts/postlogin.en.json';

type Page = (typeof content)['rmAppointment'];

export type Texts = Page['RmAppointment_120'] &
  Page['RmAppointment_200'] &
  Page['RmAppointment_600'] &
  Page['RmAppointment_700'] &
  Page['RmAppointment_900'] &
  Pick<Page, 'RmAppointment_Generic'>;

const load = textsOf('postlogin', content);

/** What one screen says, the others can say, too. What is said in two ways is said in that of the screen's own part. */
export const loadTexts = (own: keyof Page = 'RmAppointment_120') =>
  load('rmAppointment').pipe(
    map((page): Texts => ({
      ...page.RmAppointment_120,
      ...page.RmAppointment_200,
      ...page.RmAppointment_600,
      ...page.RmAppointment_700,
      ...page.RmAppointment_900,
      ...page[own],
      RmAppointment_Generic: page.RmAppointment_Generic,
    })),
  );
