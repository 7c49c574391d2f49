/*
 * Declares the screens for having, choosing, switching and ending a bundle, as data for the page
 * builders. Texts, rows and guards come from the Pelvanto provider, which holds the state that the
 * pages share. The details page is the hub: its entry call loads the cards and answers with a
 * word, and that word decides whether the customer stays there or goes to the offer, the no-card
 * page or the unavailable page. The other calls to the bank are mapped in the same way, from the
 * word that they answer with to the next step. Most other pages depend on that first load, and
 * their guards lead back to the details page when the state lacks what they show.
 */
import { unlessLocked } from '#domains/cards/locked-card/public';
import {
  asSheet,
  block,
  call,
  choice,
  close,
  confirmSheet,
  emptyList,
  enter,
  errorSheet,
  faqPage,
  formPage,
  heading,
  header,
  into,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  pickerSheet,
  provider,
  replace,
  resultPage,
  reviewPage,
  section,
  sheet,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
} from '#lumora/builders';
import { text } from './texts';

const pelvanto = provider('Pelvanto');
const start = open('lvq-pg-pelvanto-details');
const failed = open('lvq-pg-pelvanto-failed');
/**
 * Held is set by the load on the details page, so a page opened without that load goes there first
 * instead of showing a card that isn't known.
 */
const isKnown = onlyIf(pelvanto.isKnown, start);
const isSubscribed = onlyIf(pelvanto.isSubscribed, start);

const cardChoice = choice(text.Lbl_Card, pelvanto.cardField, open('lvq-pg-pelvanto-cards'));
/**
 * Shared by the first choice and by the switch. A tap only notes the bundle in the state; the bank
 * hears of it when the customer confirms.
 */
const bundleChoice = block('v2-option-picker', {
  from: into('options', pelvanto.bundles),
  on: { itemClicked: tell(pelvanto.switchCurrentBundle) },
});
const how = open('lvq-pg-pelvanto-how');
const small = section({}, [
  way(text.Hdr_How, how, { icon: 'c-question' }),
  way(text.Btn_Terms, open('lvq-pg-pelvanto-terms'), { icon: 'c-document' }),
]);
const look = { variation: 'card', imgVariation: 'large' } as const;

/**
 * Of the four answers, subscribed alone lets the page show. The toast runs on showing, after the
 * load, because it also clears a bundle that was looked at but not taken.
 */
export const subscription = menuPage({
  title: text.Hdr_Details,
  tag: pelvanto.getSubscriptionDetailsSiteCatalyst,
  entry: call(pelvanto.getSelectedBundleData, {
    subscribed: enter,
    new: open('lvq-pg-pelvanto-bundles'),
    noCard: open('lvq-pg-pelvanto-no-card'),
    error: open('lvq-pg-pelvanto-unavailable'),
  }),
  onShown: tell(pelvanto.openToast),
  action: {
    icon: 'c-question',
    label: text.Hdr_How,
    onTap: tagged(pelvanto.getSubscriptionInfoSC, how),
  },
  rows: [
    cardChoice,
    block('v2-image-label-group', { from: pelvanto.ownBundle, set: look }),
    block('basic-rewards-task', { from: pelvanto.givenBack }),
    heading(text.Lbl_Shops),
    block('v2-label-icon-group', { from: pelvanto.shops, set: { variation: 'divider' } }),
  ],
  footer: [
    text.Btn_Manage,
    tagged(pelvanto.onClickManageSubscriptionSiteCatalyst, open('lvq-pg-pelvanto-manage')),
  ],
  // The pages before it may be those on which the customer has subscribed.
  onBack: leave,
});

/**
 * Picking only remembers the card. Going to the start then loads again, and that load finds the
 * remembered card and makes it the held one.
 */
export const cards = pickerSheet({
  title: text.Hdr_Cards,
  entry: isKnown,
  options: pelvanto.cardOptions,
  onPick: tell(pelvanto.chooseCard, { then: start }),
});

export const noCard = unavailablePage({
  title: text.Hdr_NoCard,
  message: text.Txt_NoCard,
  entry: unlessLocked,
});
export const unavailable = unavailablePage({ title: text.Hdr_Unavailable, start });

/**
 * Submitting sends nothing yet: it opens the review, where the customer subscribes.
 */
export const bundles = formPage({
  title: text.Hdr_Choose,
  entry: isKnown,
  intro: pelvanto.offer,
  fields: [cardChoice, bundleChoice, emptyList(text.Txt_None, { when: pelvanto.hasNone }), small],
  submit: [
    text.Btn_Choose,
    tagged(pelvanto.onClickChooseBundleSiteCatalyst, open('lvq-pg-pelvanto-selection')),
    { enabled: pelvanto.hasChosen },
  ],
  onBack: leave,
});

/**
 * An unknown outcome goes to the start just as success does, since the start asks the bank anew
 * and shows whatever holds by then. The terms are spelt out here when the fee isn't known as a
 * figure, because then they are where the customer can read of it.
 */
export const selection = reviewPage({
  title: text.Hdr_Selection,
  entry: onlyIf(pelvanto.hasChosen, start),
  details: pelvanto.summary,
  blocks: [
    paragraph(pelvanto.ownTerms, { when: pelvanto.isFeeInTerms }),
    paragraph(pelvanto.termsTxt, { when: pelvanto.isFeeInTerms }),
    small,
  ],
  note: text.Txt_Agree,
  confirm: [
    text.Btn_Subscribe,
    tagged(
      pelvanto.getSubscribeButtonPelvantoSC,
      call(pelvanto.subscribe, { subscribed: start, refused: failed, unknown: start }),
    ),
  ],
});

/** Whatever is so by now, the start says it. */
export const notChanged = errorSheet({ title: text.Hdr_NotChanged, done: [text.Btn_Close, start] });

/**
 * After a yes to the renewal switch the page can stay, because the provider has already put the
 * new value into the held card. A refusal opens the error sheet, and an unknown outcome loads
 * again.
 */
export const manage = asSheet(
  menuPage({
    title: text.Btn_Manage,
    tag: pelvanto.getManageSubscriptionSiteCatalyst,
    entry: isSubscribed,
    rows: [
      block('v2-label-icon-group', {
        from: pelvanto.renewal,
        set: { title: text.Lbl_AutoRenewal, imageIcon: 'c-refresh', isSwitch: true, variation: 'divider' },
        on: {
          switchToggle: tagged(
            pelvanto.getMonthlyAutoRenewalSiteCatalyst,
            call(pelvanto.setAutoRenewal, { changed: stay, refused: failed, unknown: start }),
          ),
        },
      }),
      way(text.Btn_Switch, tagged(pelvanto.onSwitchBundleSiteCatalyst, open('lvq-pg-pelvanto-switch')), {
        icon: 'c-transfer',
      }),
      way(text.Btn_Unsubscribe, open('lvq-pg-pelvanto-cancel'), { icon: 'c-close' }),
    ],
  }),
);

/**
 * The button stays disabled until a bundle other than the present one is chosen that the bank lets
 * the card switch to.
 */
export const switching = formPage({
  title: text.Hdr_Switch,
  tag: pelvanto.onloadSwitchBundleSC,
  entry: isSubscribed,
  onShown: tell(pelvanto.getSwitchManageData),
  fields: [bundleChoice, small],
  submit: [
    text.Btn_SwitchNow,
    tagged(
      pelvanto.onClickSwitchBundleButtonSC,
      call(pelvanto.switchBundle, {
        changed: open('lvq-pg-pelvanto-switched'),
        refused: failed,
        unknown: start,
      }),
    ),
    { enabled: pelvanto.canSwitch },
  ],
  cancel: [text.Btn_Cancel, tagged(pelvanto.onClickCancelSC, start)],
});

/**
 * By the time this shows, the held card names the new bundle, so the message can be worded from
 * the card's own bundle.
 */
export const switched = asSheet(
  resultPage({
    title: text.Hdr_Switched,
    tag: pelvanto.bundleSwitchedSiteCatalyst,
    entry: isSubscribed,
    message: pelvanto.switched,
    done: [text.Btn_Done, start],
  }),
);

/**
 * The result takes the place of this sheet, so that the question isn't left open beneath its own
 * answer.
 */
export const cancelling = confirmSheet({
  title: text.Hdr_Cancel,
  tag: pelvanto.onLoadConfirmCancellationSC,
  entry: isSubscribed,
  intro: pelvanto.whatEnds,
  confirm: [
    text.Btn_Confirm,
    tagged(
      pelvanto.onClickCancelationOverlayButtonSC,
      call(pelvanto.unsubscribe, {
        changed: replace('lvq-pg-pelvanto-cancelled'),
        refused: replace('lvq-pg-pelvanto-failed'),
        unknown: start,
      }),
    ),
  ],
  cancel: [text.Btn_Keep, tagged(pelvanto.onClickCancelSC, close())],
});

/**
 * Guarded by hasEnded and not by isSubscribed: the held card keeps its subscription after the
 * cancellation, so isSubscribed would still say yes and prove nothing.
 */
export const cancelled = asSheet(
  resultPage({
    title: text.Hdr_Unsubscribed,
    tag: pelvanto.bundleUnSubscribedSiteCatalyst,
    entry: onlyIf(pelvanto.hasEnded, start),
    message: text.Txt_Unsubscribed,
    done: [text.Btn_Done, leave],
    also: [text.Btn_PickNew, tagged(pelvanto.onClickPickNewBundleSC, start)],
  }),
);

export const howItWorks = faqPage({
  header: header(text.Hdr_How, 'back'),
  tag: pelvanto.getHowItWorksSiteCatalyst,
  entry: isKnown,
  questions: pelvanto.questions,
});

/**
 * The bundle's own terms are about the chosen bundle, or the card's present one if none is chosen.
 * The heading and the paragraph share one condition, so neither shows without the other.
 */
export const terms = sheet({
  title: text.Btn_Terms,
  entry: isKnown,
  blocks: [
    heading(pelvanto.ownTermsSubject, { when: pelvanto.hasOwnTerms }),
    paragraph(pelvanto.ownTerms, { when: pelvanto.hasOwnTerms }),
    paragraph(pelvanto.feeTerms),
    heading(pelvanto.programTnc),
    paragraph(pelvanto.termsTxt),
  ],
});
