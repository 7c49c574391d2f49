import { wealthForm, wealthSheets } from '#domains/accounts/shared/public';
import {
  block,
  call,
  chips,
  close,
  confirmSheet,
  consent,
  details,
  enter,
  errorSheet,
  formPage,
  heading,
  leave,
  menuPage,
  onlyIf,
  open,
  paragraph,
  provider,
  resultPage,
  section,
  stay,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { questionText, text, wealthOfferText } from './texts';

const aao = provider('Qjvaccountopening');
const start = open('lvq-pg-aao-products');
const failure = open('lvq-pg-aao-refused');

const submit = call(aao.finalAccountOpeningSubmit, {
  opened: open('lvq-pg-aao-opened'),
  lookedAt: open('lvq-pg-aao-looked-at'),
  sent: open('lvq-pg-aao-sent'),
  refused: failure,
  unknown: start,
});

/** First what he has said of his wealth, if that was asked here. */
const submitAll = call(aao.updateSow, { declared: submit, refused: failure, unknown: start });

/** How it goes on once the bank has an application. */
const begun = {
  wealth: call(aao.sowPageNavigation, {
    answered: submit,
    sowNavigate: open('lvq-pg-aao-sow'),
    cannabis: open('lvq-pg-aao-cannabis'),
    refused: failure,
    left: stay,
  }),
  cannabis: open('lvq-pg-aao-cannabis'),
  refused: failure,
  unknown: start,
};

export const products = menuPage({
  title: text.Hdr_Products,
  entry: call(aao.getProducts, {
    shown: enter,
    product: open('lvq-pg-aao-product'),
    none: open('lvq-pg-aao-none'),
    error: open('lvq-pg-aao-unavailable'),
  }),
  rows: [
    ways(aao.getPendingContent, call(aao.resumeAccount, { ...begun, product: open('lvq-pg-aao-product') })),
    block('v2-image-label-group', { from: aao.getProductOfferContent, set: { variation: 'card' } }),
    section({}, [
      ways(
        aao.productRows,
        tagged(
          aao.getAddtAcctnameClickedSitecatalyst,
          tell(aao.choose, { then: open('lvq-pg-aao-product') }),
        ),
      ),
    ]),
    section({}, [ways(aao.offerPapers, tell(aao.openOfferPaper))]),
    block('v2-image-label-group', { from: aao.wealthPicture, set: { variation: 'card' } }),
    heading(wealthOfferText.thingsTitle, { when: aao.hasThings }),
    paragraph(wealthOfferText.thingsDesc, { when: aao.hasThings }),
    details(aao.getKRQProductDetails, { when: aao.isWealthCustomer }),
  ],
});

export const none = unavailablePage({
  title: text.Hdr_None,
  message: aao.whyNot,
  also: [text.Btn_Branches, open('lvq-pg-atmlocator-locations')],
  tag: aao.getAddtAcctOpeningErrorSiteCatalyst,
});

export const unavailable = unavailablePage({
  title: text.Hdr_Unavailable,
  tag: aao.getAddtAcctOpeningErrorSiteCatalyst,
  start: call(aao.tryAgain, { again: start }),
});

export const product = formPage({
  title: text.Hdr_Product,
  entry: onlyIf(aao.hasProduct, start),
  fields: [
    heading(aao.productName),
    paragraph(aao.productDescription),
    section({}, [details(aao.productDetails)]),
    section({}, [
      way(text.Lnk_Interest, tell(aao.interestEarning), { icon: 'c-document' }),
      way(text.Lnk_Terms, tagged(aao.getProductTNCSiteCatalyst, tell(aao.productTNCS)), {
        icon: 'c-document',
      }),
    ]),
    consent(aao.usConsent, tell(aao.declareUsTax), { when: aao.mustDeclareUsTax }),
  ],
  note: text.Txt_Agree,
  submit: [
    text.Btn_Open,
    tagged(aao.getAccountTypeClickedSitecatalyst, call(aao.openAccount, begun)),
    { enabled: aao.canOpen },
  ],
});

export const wealth = wealthForm(aao, {
  title: text.Hdr_Wealth,
  entry: onlyIf(aao.hasBegun, start),
  intro: text.Txt_Wealth,
  sheets: {
    one: open('lvq-pg-aao-sow-option'),
    several: open('lvq-pg-aao-sow-options'),
    day: open('lvq-pg-aao-sow-day'),
  },
  onSubmit: open('lvq-pg-aao-cannabis'),
});

export const wealthOptions = wealthSheets(aao, start);

export const cannabis = formPage({
  title: questionText.title,
  entry: onlyIf(aao.hasBegun, start),
  fields: [
    heading(aao.productName),
    paragraph(aao.getCannabisQuestion),
    chips(
      questionText.title,
      aao.cannabisAnswers,
      call(aao.getCannabisChange, { success: open('lvq-pg-aao-cannabis-confirm'), noop: stay }),
    ),
  ],
  submit: [questionText.buttonText, submitAll, { enabled: aao.hasAnswered }],
});

export const cannabisConfirmation = confirmSheet({
  title: text.Hdr_Confirm,
  entry: onlyIf(aao.hasBegun, start),
  intro: aao.getCannabisConfirmation,
  confirm: [text.Btn_Confirm, tell(aao.confirmCannabis, { then: close() }), { look: 'secondary' }],
  cancel: [text.Btn_TakeBack, close(), { look: 'primary' }],
  onClosed: tell(aao.cannabisSelectionCancelled),
});

export const refused = errorSheet({
  title: text.Hdr_Refused,
  tag: aao.getAddtAcctOpeningErrorSiteCatalyst,
  message: text.Txt_Refused,
});

export const opened = resultPage({
  title: text.Hdr_Opened,
  entry: onlyIf(aao.hasOpened, start),
  message: text.Txt_Opened,
  details: aao.openedAccount,
  blocks: [paragraph(aao.getApplyAnotherTitle)],
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});

export const lookedAt = resultPage({
  kind: 'pending',
  title: text.Hdr_LookedAt,
  entry: onlyIf(aao.isLookedAt, start),
  message: text.Txt_LookedAt,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});

/** The bank has not said that anybody looks at it. */
export const sent = resultPage({
  kind: 'pending',
  title: text.Hdr_Sent,
  entry: onlyIf(aao.isSent, start),
  message: text.Txt_Sent,
  done: [text.Btn_Done, leave],
  also: [text.Btn_Another, start],
});
