/*
 * Declares the pages that show what the customer's linked banks and insurers report, and the sheet
 * before linking or updating. The view's entry call decides between the page itself, the no-bank
 * page and the unavailable page. Choosing a party goes through the provider, from which the bank
 * and insurer pages then take their title and details. Update and link tell the provider first and
 * then open the proceed sheet, which is entered only with a purpose.
 */
import {
  accordion,
  block,
  button,
  call,
  close,
  confirmSheet,
  details,
  enter,
  errorSheet,
  inherited,
  menuPage,
  note,
  onlyIf,
  open,
  page,
  paragraph,
  provider,
  replace,
  reviewPage,
  tagged,
  tell,
  unavailablePage,
  ways,
} from '#lumora/builders';
import { pageTags as tags } from './page-tags';
import { insurerText, viewText as text } from './texts';

const openBanking = provider('OpenBankingThirdPartyRemoveAccess');
const start = open('lvq-pg-openbanking-view');
const toExchange = open('lvq-pg-openbanking-proceed');
/**
 * Shared by the view and the no-bank page. The provider is told before the sheet opens, because
 * the sheet's entry depends on a purpose being there.
 */
const linkBank = tell(openBanking.linkBank, { then: toExchange });
const toMenu = open('lvq-pg-openbanking-menu');
const row = 'v2-label-icon-group';

export const view = page({
  title: text.Hdr_Page,
  tag: tags.view,
  entry: call(openBanking.getFinancialView, {
    viewed: enter,
    none: open('lvq-pg-openbanking-no-bank'),
    error: open('lvq-pg-openbanking-view-unavailable'),
  }),
  blocks: [
    paragraph(text.Txt_NotListed, { when: openBanking.areUntold }),
    ways(
      openBanking.linkedParties,
      call(openBanking.chooseParty, {
        bank: open('lvq-pg-openbanking-bank'),
        insurer: open('lvq-pg-openbanking-insurer'),
      }),
    ),
    note(openBanking.updatedOn),
  ],
  footer: [
    button(text.Btn_Update, tagged(tags.update, tell(openBanking.updateView, { then: toExchange })), {
      when: openBanking.canProceed,
    }),
    button(text.Btn_Link, tagged(tags.link, linkBank), { look: 'secondary', when: openBanking.canProceed }),
  ],
});

export const viewUnavailable = unavailablePage({ title: text.Hdr_Unavailable, start, leave: toMenu });

/**
 * Cancel and back both lead to the menu. Going back to the view would run its entry call again,
 * and that leads here for as long as no bank is linked.
 */
export const noBank = reviewPage({
  title: text.Hdr_NoBank,
  tag: tags.noBank,
  entry: onlyIf(openBanking.hasView, start),
  blocks: [block('v2-headline', { set: { icon: 'c-bank', text: text.Txt_NoBank } })],
  confirm: [text.Btn_LinkNew, tagged(tags.linkNewBank, linkBank), { when: openBanking.canProceed }],
  cancel: [text.Btn_Cancel, tagged(tags.noBankCancel, toMenu)],
  onBack: toMenu,
});

/** The government's savings, too. */
export const bank = menuPage({
  titleFrom: openBanking.partyName,
  entry: onlyIf(openBanking.hasParty, start),
  rows: [details(openBanking.getOtherBankDetail)],
  note: openBanking.updatedOn,
});

/**
 * The provider is told of a policy only when its row is expanded; the closed row needs just the
 * product name and plan type from the list.
 */
export const insurer = menuPage({
  titleFrom: openBanking.partyName,
  entry: onlyIf(openBanking.hasParty, start),
  rows: [
    accordion(
      { from: openBanking.getProductAndTypeNameList, onExpand: tell(openBanking.choosePolicy) },
      ({ head }) => [head(row, { map: { title: 'productName', descValue: 'planType' } })],
    ),
  ],
  blocks: [note(openBanking.getInvestmentPolicyHdrContent)],
  note: insurerText.Txt_InsurerInfo,
});

const looks = { titleVariation: 'normal-neutral' };

/**
 * Has no entry condition and asks no provider: each row picks one field out of inherited data, so
 * the three field names must match what is handed down.
 */
export const policy = page({
  blocks: [
    block(row, {
      from: inherited<{ policyNumber: string }>(),
      set: { ...looks, title: insurerText.Lbl_PolicyNumber },
      map: { value: 'policyNumber' },
    }),
    block(row, {
      from: inherited<{ sumAssured: string }>(),
      set: { ...looks, title: insurerText.Lbl_SumAssured },
      map: { value: 'sumAssured' },
    }),
    block(row, {
      from: inherited<{ premium: string }>(),
      set: { ...looks, title: insurerText.Lbl_Premium },
      map: { value: 'premium' },
    }),
  ],
});

/**
 * Done and unknown both return to the view, whose entry call asks for the current state again.
 * Only a refusal has a sheet of its own, which takes the place of this one.
 */
export const proceed = confirmSheet({
  title: text.Hdr_Proceed,
  tag: tags.proceed,
  entry: onlyIf(openBanking.hasPurpose, start),
  intro: text.Txt_Proceed,
  confirm: [
    text.Btn_Continue,
    tagged(
      tags.proceedContinue,
      call(openBanking.proceed, {
        done: start,
        refused: replace('lvq-pg-openbanking-not-linked'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Cancel, tagged(tags.proceedCancel, close())],
});

export const notLinked = errorSheet({ title: text.Hdr_NotLinked, message: text.Txt_NotLinked });
