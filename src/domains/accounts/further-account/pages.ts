/*
 * The pages on which a customer picks a further account, or learns why he can't have one. On entry
 * the list asks the provider for the products, and the returned key decides whether it shows,
 * gives way to a single product, or hands over to one of the two pages without products. Choosing
 * a row opens the product page, whose button starts the application; from there the outcomes in
 * `begun` decide where he goes.
 */
import {
  block,
  call,
  consent,
  details,
  enter,
  formPage,
  heading,
  menuPage,
  onlyIf,
  open,
  paragraph,
  section,
  tagged,
  tell,
  unavailablePage,
  way,
  ways,
} from '#lumora/builders';
import { aao, application, begun, start } from './steps';
import { text, wealthOfferText } from './texts';

/**
 * `resumeAccount` can answer 'product' besides the outcomes of `openAccount`, so its map adds that
 * key to `begun`. It does so when the US tax declaration is asked, since the box for it stands on
 * the product page.
 */
export const products = menuPage({
  title: text.Hdr_Products,
  entry: call(aao.getProducts, {
    shown: enter,
    product: open('lvq-pg-aao-product'),
    none: open('lvq-pg-aao-none'),
    error: open('lvq-pg-aao-unavailable'),
  }),
  rows: [
    ways(
      aao.getPendingContent,
      call(application.resumeAccount, { ...begun, product: open('lvq-pg-aao-product') }),
    ),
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

/**
 * `openAccount` needs the chosen product, hence the way back to the start without one. Where the
 * US tax declaration is asked, `canOpen` stays false until the box is checked; elsewhere the box
 * is hidden and the button works at once.
 */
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
    consent(application.usConsent, tell(application.declareUsTax), { when: application.mustDeclareUsTax }),
  ],
  note: text.Txt_Agree,
  submit: [
    text.Btn_Open,
    tagged(aao.getAccountTypeClickedSitecatalyst, call(application.openAccount, begun)),
    { enabled: application.canOpen },
  ],
});
