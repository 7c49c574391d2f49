/** The pages on which customers read of a partner's product, for the provider of each. */
import type { SiteCatalystData } from '#core/domains/meta-event';
import {
  answerPage,
  asSheet,
  block,
  call,
  details,
  errorSheet,
  faqPage,
  heading,
  menuPage,
  type Methods,
  onlyIf,
  open,
  section as card,
  stay,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import type { Caption, Method } from '#lumora/builders/provider';
import type { PartnerContent } from './partner-cover';
import type { PartnerProvider } from './partner-provider';
import { partnerText as text } from './texts';

/**
 * Pages refer to these methods of the provider. `prepare` is taken out of the type, so nothing
 * built here can lean on it.
 */
type Cover = Methods<Omit<PartnerProvider<PartnerContent>, 'prepare'>>;

/** They are "lvq-pg-<road>-<name>", with the names that `domain.ts` gives them. */
export function partnerPages(
  cover: Cover,
  road: 'vantreo' | 'halcyra',
  documentsTitle: Caption,
  documentsView?: Method<() => SiteCatalystData>,
) {
  // Names are put together from `road`: for 'vantreo' this is `lvq-pg-vantreo-100`, and the switch
  // opens `lvq-pg-vantreo-refused`. The start page is also where the guards lead and where an
  // unknown outcome of the switch ends.
  const start = open(`lvq-pg-${road}-100`);
  // Documents and questions are read from the visit's content, which is there only once `show` has
  // loaded it. The section page asks for its section instead, since content alone doesn't say
  // which one was chosen.
  const isOpen = onlyIf(cover.isOpen, start);
  /** The one thing that he has to say. */
  const smoker = block('v2-label-icon-group', {
    from: cover.smokerSwitch,
    set: { title: text.Lbl_Smoker, isSwitch: true },
    on: {
      switchToggle: call(cover.updateSmokerStatus, {
        updated: stay,
        refused: open(`lvq-pg-${road}-refused`),
        unknown: start,
      }),
    },
  });
  // `smoker` and `plan` are parts to be placed on a page; the others are whole pages or sheets.
  // The switch is handed out by itself as well as below the price lines.
  return {
    smoker,

    /** What he would pay. */
    plan: [heading(text.Hdr_Plan), card({}, [details(cover.planLines), smoker])],

    section: asSheet(
      menuPage({
        titleFrom: cover.sectionName,
        tag: cover.getSectionSiteCatalyst,
        entry: onlyIf(cover.hasSection, start),
        rows: [
          block('v2-label-icon-group', {
            from: cover.sectionLines,
            set: { variation: 'divider', textValueVariation: 'base' },
          }),
        ],
      }),
    ),

    documents: asSheet(
      menuPage({
        title: documentsTitle,
        tag: documentsView,
        entry: isOpen,
        rows: [ways(cover.documents, tagged(cover.getPdfLinkSiteCatalyst, tell(cover.openDocument)))],
      }),
    ),

    questions: faqPage({
      title: text.Hdr_Questions,
      entry: isOpen,
      questions: cover.questions,
      hasAnswerPages: true,
    }),

    answer: answerPage,

    unavailable: unavailablePage({ title: text.Hdr_Unavailable, start }),

    refused: errorSheet({ title: text.Hdr_Refused }),
  };
}
