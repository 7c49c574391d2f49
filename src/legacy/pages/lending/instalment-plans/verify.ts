/** How many instalments it shall be, the terms, and the customer's word. */
import { type Decimal, readDecimal, showAmount } from '#base/money';
import { fillIn } from '#base/text';
import { numberIn } from '#base/told';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { sealPassword } from '#legacy/runtime/crypto/secret';
import { pdfDownloadUtil } from '#legacy/runtime/device/documents';
import { showMoney } from '#legacy/runtime/fields/amounts';
import { dayLabel } from '#legacy/runtime/fields/dates';
import { fieldWithId } from '#legacy/runtime/fields/field';
import { holdPage } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { passwordField } from '#legacy/runtime/steps/authorise';
import { emptyFields, follow, notPossibleHere, showRefusal } from '#legacy/runtime/steps/send';
import { commonTexts } from '#legacy/runtime/texts';
import { fieldValue } from '#legacy/toolkit/elements';
import { cardOf, goingOn, road, showNext, type Told } from './flow';
import { plansIn, showPlans } from './plans';
import { texts } from './texts';
import renderVerify from './verify.hbs';

const password = { ...passwordField, input: { ...passwordField.input, disabled: '' } };

const checkForRetypePwdEPP = () => KT.getRetypePasswordFieldSupportedEPP() === 'true';

/** What it costs to pay in so many instalments. */
interface Tenor {
  readonly months: number;
  readonly rate?: Decimal;
  readonly instalment?: Decimal;
  readonly total?: Decimal;
}

const tenorsIn = ({ offers = [] }: Told): readonly Tenor[] =>
  offers.flatMap(({ months: told, rate, instalment, total }) => {
    const months = numberIn(told);
    const costs = { instalment: readDecimal(instalment), total: readDecimal(total) };
    return months ? [{ months, rate: readDecimal(rate), ...costs }] : [];
  });

export function showVerify(reply: Told): void {
  const tenors = tenorsIn(reply);
  // Nobody can agree to a plan of who knows how many instalments.
  if (tenors.length === 0) return showRefusal(notPossibleHere());
  const { cardName, currency } = cardOf(reply);
  const { transDesc, transDate, transAmount } = road.state.chosen ?? {};
  const facts = [
    { label: texts.bought, value: transDesc },
    { label: texts.boughtOn, value: dayLabel(transDate) },
    { label: texts.card, value: cardName },
    { label: texts.amount, value: showMoney(transAmount, currency) },
  ];
  const rows = tenors.map(({ months, rate, instalment, total }) => ({
    months,
    instalment: showMoney(instalment, currency),
    cost: fillIn(Number(rate) === 0 ? texts.withoutInterest : texts.inTotal, {
      total: showMoney(total, currency),
      rate: showAmount(rate, KT.getMoneyFormat()),
    }),
  }));
  showNext(renderVerify({ facts, offers: rows, password: checkForRetypePwdEPP() && password }));
}

/** The terms open outside the page, so the customer is told first. */
export const offerTerms = (): void =>
  showPopup({
    popupid: 'pdfSpeedBump',
    heading: texts.termsTitle,
    content: texts.termsBump,
    leftLabel: commonTexts.cancel,
    rightLabel: texts.open,
    rightBtnFunc: () => {
      SiteCatalystAPI.addToSiteCatalystNonPageTracking(siteCatalyst.pageInterDigitalSignatureClick);
      cancelPopup(() => void showPDfViewCommon());
    },
  });

/** Only who has had them before his eyes can accept them. */
async function showPDfViewCommon(): Promise<void> {
  const opening = road.scope.child();
  holdPage(opening);
  const isRead = await opening.during(pdfDownloadUtil('epp', texts.termsTitle, texts.termsFooter));
  opening.end();
  if (!isRead) return;
  for (const id of ['eppAccept', password.id]) {
    const field = fieldWithId(id);
    if (field) field.disabled = false;
  }
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.equalPaymentPlanPDFscreen);
}

/** Where the bank wants to know more first, it says so with a yes as well: that is for `goOn`. */
export function confirm(goOn: (reply: Told) => void): void {
  const tenor = document.querySelector<HTMLInputElement>('#tenorVerify [name=eppTenor]:checked')?.value;
  const typed = fieldValue(password.id);
  const submission = {
    ...goingOn({ tenor }),
    secrets: async () => (typed ? { epp_password: await sealPassword(typed) } : {}),
    whereToLook: texts.whereToLook,
  };
  void follow(road.state.flow.submit(submission), (reply) => {
    emptyFields(document.getElementById('tenorVerify'));
    // With his plans it may bring the purchases that are left.
    const question = reply.offers ?? reply.cards ?? reply.eppEligibleTransList;
    if (question && !reply.plans?.length) return goOn(reply);
    showPlans(plansIn(reply), true);
    // What is booked can't be gone back to.
    road.state.eppPrevPageArray = road.state.eppPrevPageArray.slice(-1);
  });
}
