/*
 * Lays out the screens for reporting a debit card lost: the list, the confirmation, then the
 * blocked or the failed card, with a separate page for when the list doesn't load. The pages keep
 * no state themselves; they share the provider's report. Three of them name a condition for entry
 * and the list as the place to start again.
 */
import {
  call,
  confirmSheet,
  cta,
  enter,
  errorSheet,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  pageView,
  provider,
  replace,
  resultPage,
  richText,
  siteOf,
  tagged,
  tell,
  toScreen,
  ways,
  withCountryCode,
} from '#lumora/builders';
import { text, unavailableText } from './texts';

const lost = provider('ReportLostTW');
const start = open('lvq-pg-reportlost-cards');
const contact = [unavailableText.Btn_Contact, toScreen('HELP')] as const;

const section = 'MobileApp|Lumora|Debit Card|';
const flow = `${section}Report Lost`;
const selectCard = withCountryCode(`${flow}|Select Card`);
const site_name = 'Debit Card';

/**
 * Entry loads the list through the provider, whose 'success' or 'error' picks the way on. A tap
 * first stores the card and then opens the confirmation, which can't be shown without it.
 */
export const cards = menuPage({
  title: text.Hdr_Cards,
  entry: call(lost.getTWCardList, { success: enter, error: open('lvq-pg-reportlost-unavailable') }),
  intro: text.Lbl_loststolen_content,
  rows: [
    heading(text.Lbl_Cards),
    ways(lost.cardRows, tell(lost.choose, { then: open('lvq-pg-reportlost-confirm') })),
    richText(lost.callIfMissing),
  ],
});

export const unavailable = resultPage({
  kind: 'failure',
  title: unavailableText.Hdr_Unavailable,
  entry: onlyIf(lost.isHindered, start),
  message: lost.getServiceUnavailableError,
  blocks: [richText(lost.callLine)],
  done: [unavailableText.Btn_Close, leave],
  also: contact,
});

/**
 * The failed sheet replaces the confirmation instead of opening on top of it. An unknown outcome
 * claims neither success nor failure: it leads back to the list, which is loaded again on entry.
 */
const block = call(lost.confirmCardToReport, {
  success: open('lvq-pg-reportlost-blocked'),
  error: replace('lvq-pg-reportlost-failed'),
  unknown: start,
});

/**
 * The condition on entry matters because both the summary and the block need the chosen card from
 * the report.
 */
export const confirm = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(lost.hasCard, start),
  details: lost.summary,
  note: text.Txt_Confirm,
  confirm: [
    text.Btn_Confirm,
    tagged(
      cta(selectCard, ['Select Card:Confirm to report lost card', 'Button', 'Footer'], {
        site_name,
        cta_clicks: 'Click',
        action: selectCard,
      }),
      block,
    ),
    { look: 'negative' },
  ],
});

/** The list comes anew: the bank may have closed the old one. */
export const failed = errorSheet({
  title: unavailableText.Hdr_Failed,
  message: lost.getServiceUnavailableError,
  blocks: [richText(lost.callLine)],
  done: [unavailableText.Btn_Again, start],
  also: contact,
});

/**
 * Entry depends on the finished block, not just on a chosen card, so the page can't claim a block
 * that wasn't made. The summary still reads the card from the same report, which therefore has to
 * outlast the block.
 */
export const blocked = resultPage({
  title: text.Hdr_Blocked,
  tag: pageView(`${flow}|Complete`, {
    ...siteOf(`${flow}|`),
    site_name,
    pagecat: 'wesl\u00a0account\u00a0services',
    service_name: 'Report Lost',
    service_type: 'Card Settings:Report Lost:Non-Financial',
    self_serv: 'complete',
    flow_name: 'Debit Card Report Lost',
    flow_step_num: 'Complete',
    product_type: site_name,
    action: flow,
  }),
  entry: onlyIf(lost.isBlocked, start),
  message: text.Txt_Blocked,
  details: lost.summary,
  done: [text.Btn_SignOff, tell(lost.getLostStolenLogoutButtonEvent)],
});
