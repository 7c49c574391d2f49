/*
 * Lays out the statement of a customer's wealth: a page of highlights, a sheet of past statements
 * and the sheets or pages for when there is nothing to show. Entering the highlights loads them
 * into the provider, and the blocks then read from there. The button for past statements loads
 * those before it opens their sheet, so that sheet asks for nothing itself.
 */
import { openPaper } from '#business/open-paper';
import {
  block,
  button,
  call,
  details,
  emptyList,
  enter,
  errorSheet,
  heading,
  note,
  onlyIf,
  open,
  page,
  provider,
  section,
  sheet,
  tagged,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { highlightsClick, highlightsView, pastView } from './tags';
import { text } from './texts';

const wealth = provider('WealthStatements');
const start = open('lvq-pg-wealth-statement-highlights');

/**
 * An answer without a statement still enters the page, which then says so; a failed call opens the
 * page for that. Where openWsPaststatements answers undefined, neither sheet opens and the page
 * redraws as empty.
 */
export const highlights = page({
  title: text.Hdr_Highlights,
  tag: highlightsView,
  entry: call(wealth.getHighlights, {
    shown: enter,
    error: open('lvq-pg-wealth-statement-unavailable'),
  }),
  blocks: [
    emptyList(text.Txt_None, { when: wealth.hasNone }),
    emptyList(text.Txt_Untold, { when: wealth.isUntold }),
    heading(wealth.relationshipName, { when: wealth.hasStatement }),
    note(wealth.statementDay, { when: wealth.hasStatement }),
    section({}, [details(wealth.accounts)]),
  ],
  footer: [
    block('v2-button', {
      from: wealth.latestPaper,
      when: wealth.hasLatest,
      set: { text: text.Button_WealthHighlightsDownloadPDF, buttonVariation: 'primary-block' },
      on: { buttonClicked: tagged(highlightsClick(text.Button_WealthHighlightsDownloadPDF), openPaper) },
    }),
    button(
      text.Button_WealthHighlightsPaststatement,
      tagged(
        highlightsClick(text.Button_WealthHighlightsPaststatement),
        call(wealth.openWsPaststatements, {
          successEvent: open('lvq-pg-wealth-statement-past'),
          failureEvent: open('lvq-pg-wealth-statement-no-past'),
        }),
      ),
      { look: 'secondary', when: wealth.canLookBack },
    ),
  ],
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  start,
});

/**
 * Draws on the years that openWsPaststatements has stored, and needs them there before it opens.
 */
export const past = sheet({
  title: text.Hdr_Past,
  tag: pastView,
  entry: onlyIf(wealth.hasPast, start),
  blocks: [ways(wealth.pastStatements, openPaper)],
});

export const noPast = errorSheet({ title: text.Hdr_NoPast, message: text.Txt_NoPast });
