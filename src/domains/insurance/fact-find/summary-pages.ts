/*
 * Lays out the end of the questionnaire: the summary, the sheet for leaving, and the two results
 * of saving. The pages hold no state of their own; they read from the InsuranceFactFind provider
 * and call it on a tap. Submitting leads by its outcome to more questions, the saved page, the
 * error sheet or back to the start.
 */
import {
  accordion,
  block,
  call,
  close,
  confirmSheet,
  consent,
  details,
  errorSheet,
  inherited,
  leave,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  resultPage,
  tell,
  toLink,
  ways,
} from '#lumora/builders';
import type { Tap } from '#lumora/providers/calls';
import type { Line } from '#lumora/providers/views';
import * as tags from './tags';
import { text } from './texts';

const facts = provider('InsuranceFactFind');
/**
 * Shared way back to the beginning: for the entry checks of three pages and for a submit whose
 * outcome is `unknown`.
 */
const start = open('lvq-pg-factfind-start');

/** Before the first confirmation, and whenever the customer looks at it again. */
export const summary = page({
  title: text.Hdr_Summary,
  tag: facts.tagSummary,
  entry: onlyIf(facts.isThrough, start),
  onBack: call(facts.leaveFacts, { unchanged: leave, unsaved: open('lvq-pg-factfind-leave') }),
  blocks: [
    paragraph(facts.summaryText),
    accordion(
      {
        from: facts.getFactFindSummaryExpandDetails,
        onExpand: tell(facts.toggleSummary),
        onCollapse: tell(facts.toggleSummary),
      },
      ({ head }) => [head('v2-label-icon-group', {})],
    ),
    consent(facts.disclaimer, tell(facts.disclaimerCheckboxClickSubseqDetail), {
      when: facts.canAgree,
    }),
  ],
  footer: [
    block('v2-button', {
      from: facts.submitButton,
      set: { buttonVariation: 'primary-block' },
      on: {
        buttonClicked: call(facts.submit, {
          asks: open('lvq-pg-factfind-questions'),
          saved: open('lvq-pg-factfind-saved'),
          refused: open('lvq-pg-factfind-not-saved'),
          unknown: start,
        }),
      },
    }),
  ],
});

/** Below its title: all that he has told, section by section. */
export const summaryBody = page({
  blocks: [accordion({ from: facts.summarySections }, ({ head }) => [head('v2-label-icon-group', {})])],
});

/**
 * Gets its lines and ways from whatever embeds it, through the inherited names 'lines' and 'ways',
 * so these names must match there. A tap on a way runs edit, which reopens the questions.
 */
export const section = page({
  blocks: [
    details(inherited<readonly Line[]>('lines')),
    ways(
      inherited<readonly (Line & Tap<string>)[]>('ways'),
      call(facts.edit, { asks: open('lvq-pg-factfind-questions') }),
    ),
  ],
});

/**
 * Opened by the summary's back step only for the outcome `unsaved`; `unchanged` leaves without
 * asking.
 */
export const leaving = confirmSheet({
  title: text.Hdr_Leave,
  entry: onlyIf(facts.isChanged, start),
  intro: text.Txt_Leave,
  confirm: [text.Btn_Leave, close(1, leave)],
  cancel: [text.Btn_Stay, close()],
});

export const notSaved = errorSheet({ title: text.Hdr_NotSaved, message: text.Txt_NotSaved });

export const saved = resultPage({
  title: text.Hdr_Saved,
  tag: tags.submitted,
  entry: onlyIf(facts.isSaved, start),
  message: text.Txt_Saved,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Explore, toLink('LUMORA_INSURANCE')],
});
