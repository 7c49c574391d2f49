/*
 * Describes the hub's list, the sheet with one article, and the page for a failed load. Entering
 * the list loads the insights; a tap on a row first stores the insight through `hub.choose` and
 * then opens the sheet, which reads it back from the same provider.
 */
import {
  back,
  button,
  call,
  emptyList,
  enter,
  heading,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  sheet,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { text } from './page-texts';

const hub = provider('ContentCommercialization');
const start = open('lvq-pg-content-hub');

export const insights = menuPage({
  title: text.Hdr_Page,
  entry: call(hub.getInsights, { shown: enter, error: open('lvq-pg-content-hub-unavailable') }),
  intro: text.Txt_Intro,
  rows: [
    ways(
      hub.getInsightResearchDynamicWidgetData,
      tell(hub.choose, { then: open('lvq-pg-content-hub-article') }),
    ),
    emptyList(text.Txt_None, { when: hub.hasNone }),
  ],
});

/**
 * The sheet has nothing of its own to show, so without a chosen insight it leads to the list
 * instead.
 */
export const article = sheet({
  title: text.Hdr_Page,
  entry: onlyIf(hub.hasChosen, start),
  blocks: [heading(hub.title), paragraph(hub.story)],
  footer: [button(text.Btn_Close, back)],
});

export const unavailable = unavailablePage({ title: text.Hdr_Page, start });
