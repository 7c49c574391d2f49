/*
 * Carries an application from the offer through the summary to its result. The steps share the
 * state in `road`: `getAppOfferContent` puts the application there, the toggles add the answers,
 * and `begin` and `doFinalSubmit` send them and write back the new status. These calls return
 * outcome names, which the pages map to the page to open next. Views built with `road.live` read
 * that same state, whereas methods that use `road.need('application')` rely on an application
 * having been loaded before.
 */
import { inject } from '@angular/core';
import { catchError, map, of } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { unlessTold } from '#base/told';
import { ProfileApi } from '#business/api/profile-api';
import { FeatureLinks } from '#business/feature-links';
import { isRefusal, reasonIn } from '#core/calls/failure';
import type { Selection } from '#lumora/primitives/core/selection';
import type { BoxTap, Entry, Tap } from '#lumora/providers/calls';
import { consentView, type Line, refused } from '#lumora/providers/views';
import type { Offer } from '#lumora/stores/values';
import { type Application, pendingStatuses } from './application';
import { ApplicationForms, isComplete, standingOf } from './edit-forms';
import { canBeFilledIn, type FormName } from './forms';
import { checkNonPHFields, contactLines, fillPlaceOfBirthText, wealthLines } from './summary';
import * as tags from './tags';
import { resultText, summaryText } from './texts';

/** A customer opens a savings account. */
export class AcquisitionFlowService extends ApplicationForms {
  private readonly profiles = inject(ProfileApi);
  private readonly features = inject(FeatureLinks);
  private readonly summaryText = this.texts(summaryText);
  private readonly resultText = this.texts(resultText);

  /**
   * The tag is built when the page calls this, so it carries the ID of the application on the road
   * at that moment.
   */
  loadDemoDetails = () => this.pageShown('demo');
  loadPersonalDetails = () => this.pageShown('personal');
  loadContactDetails = () => this.pageShown('contact');
  loadEmploymentDetails = () => this.pageShown('employment');
  loadConfirmationDetails = () => this.pageShown('confirmation');

  // The offer

  /** Whoever has begun an application goes on with it. The link of a campaign brings its offer. */
  getAppOfferContent({ params }: Entry) {
    // The offer is stored rather than used once, because `begin` sends it again later. Without a
    // `campaignId` an offer stored earlier stays in force.
    if (params['campaignId']) this.setValue('CASA_OFFER_PAYLOAD', params as Offer);
    return this.load(this.applications.open(this.getValue('CASA_OFFER_PAYLOAD')), {
      ok: (application) => {
        this.road.begin({ application });
        // A booked application has a result page of its own, so it is sorted out before the
        // standing is looked at.
        if (application.applicationStatus === 'BOOKED') return 'booked';
        const standing = standingOf(application);
        // A submitted application is not filled in any more, so it passes whatever its lists hold.
        // With any other standing the forms need usable lists: an application that has begun but
        // fails `canBeFilledIn` ends in `error`, not on a summary whose forms cannot be completed.
        return standing === 'submitted' || canBeFilledIn(application.lists) ? standing : 'error';
      },
      failed: (why) => {
        // A reason is looked for only in a refusal. Any other failure, and a refusal without a
        // reason, gives `error`, since the `none` page has to show the reason as its message.
        const whyNot = isRefusal(why) ? reasonIn(why) : undefined;
        this.road.begin({ whyNot });
        return whyNot ? 'none' : 'error';
      },
    });
  }

  isHindered = () => this.road.has('whyNot');
  whyNot = () => this.road.state.whyNot;

  getUserName() {
    const { customerFirstName, customerLastName, userName } = this.profile?.welcomeMessage ?? {};
    // An empty name counts as missing here, which `??` would not do: with '' as first name the
    // last name is used, then the user name, and at the end ''.
    const firstName = customerFirstName || customerLastName || userName || '';
    return fillIn(this.offerText.Txt_Name_Value, { firstName });
  }

  product(): Line[] {
    const { accountName, currencyCode } = this.road.need('application').product;
    return [
      { title: this.offerText.Lbl_Account, value: accountName },
      { title: this.offerText.Lbl_Currency, value: currencyCode },
    ];
  }

  /**
   * Until the customer answers, `isUsPerson` is undefined and neither chip is checked, so no
   * answer is suggested to him.
   */
  usPersonChoices = () =>
    this.road.live(({ isUsPerson }) => [
      { name: this.offerText.Lbl_No, value: 'NONUS', checked: isUsPerson === false },
      { name: this.offerText.Lbl_Yes, value: 'US', checked: isUsPerson === true },
    ]);

  toggleOffer({ payload: { clickedItem } }: Tap<Selection>): void {
    // Every item but NONUS counts as a yes, so an unexpected value keeps the start button
    // disabled.
    this.road.set({ isUsPerson: clickedItem !== 'NONUS' });
  }

  isUsPerson = () => this.road.live(({ isUsPerson }) => isUsPerson === true);
  /**
   * Not the opposite of `isUsPerson`: before an answer both are false, so there is neither a
   * branch hint nor a way to start.
   */
  canBegin = () => this.road.live(({ isUsPerson }) => isUsPerson === false);

  marketingBox = () => this.road.live(({ wantsOffers }) => ({ checkboxInputs: { checked: wantsOffers } }));

  allowMarketing({ payload: { checked } }: BoxTap): void {
    this.road.set({ wantsOffers: checked });
  }

  /**
   * Needs the application that `getAppOfferContent` has loaded. The campaign offer and the
   * marketing choice go along with it.
   */
  begin() {
    const application = this.road.need('application');
    const { wantsOffers } = this.road.state;
    const offer = this.getValue('CASA_OFFER_PAYLOAD');
    return this.send(this.applications.begin(application, offer, wantsOffers), {
      whereToLook: { text: this.offerText.Txt_WhereToLook },
      ok: (begun) => {
        // The offer is cleared only on success. After a refusal or an unknown outcome it is still
        // there for the next attempt.
        this.clearValue('CASA_OFFER_PAYLOAD');
        // The order of the spreads matters: fields in the answer replace those loaded before, and
        // the status becomes DRAFT whatever either of them says. Fields the answer leaves out are
        // kept.
        this.road.set({ application: { ...application, ...begun, applicationStatus: 'DRAFT' } });
        return 'begun';
      },
      failed: (why) => refused(why, this.offerText),
    });
  }

  // The summary

  hasBegun = () => this.road.live(({ application }) => standingOf(application) === 'begun');

  personalLines = () =>
    this.ofApplication(({ applicant, details, lists }): Line[] => {
      const texts = this.summaryText;
      const { taxNumber } = details.PersonalInfo;
      // The text is empty when no city is known, and then the whole line is left out instead of
      // showing a title without a value. The tax number below is treated the same way.
      const place = fillPlaceOfBirthText(texts, details.PersonalInfo, lists);
      return [
        { title: texts.Lbl_Name, value: applicant.name },
        { title: texts.Lbl_DateOfBirth, value: showDay(applicant.dateOfBirth) },
        ...(place ? [{ title: texts.Lbl_Place, value: place }] : []),
        ...(taxNumber ? [{ title: this.words.PersonalInfo['Txt_taxNumber'] ?? '', value: taxNumber }] : []),
      ];
    });

  contactLines = () =>
    this.ofApplication(({ details, lists }) => contactLines(this.summaryText, details.Homeaddress, lists));

  wealthLines = () =>
    this.ofApplication(({ details, lists }) =>
      wealthLines(this.summaryText, this.wealthText, details.SowPage, lists),
    );

  /**
   * These three drive the warnings on the summary, while `canSubmit` asks `isComplete` about the
   * same three forms. A warning and an enabled button therefore cannot stand together.
   */
  lacksPersonal = () => this.lacks('PersonalInfo');
  lacksContact = () => this.lacks('Homeaddress');
  lacksWealth = () => this.lacks('SowPage');

  termsBox = () => this.road.live(({ hasAgreed }) => consentView(this.summaryText.Lbl_Agree, hasAgreed));

  agree({ payload: { checked } }: BoxTap): void {
    this.road.set({ hasAgreed: checked });
  }

  openTerms(): void {
    this.openPdf({ docTitle: this.summaryText.Lnk_Terms, docUrl: this.summaryText.Url_Terms });
  }

  /**
   * Consent alone is not enough: one incomplete form keeps the button disabled. The check runs on
   * the live state, so saving the last form or withdrawing the consent takes effect at once.
   */
  canSubmit = () =>
    this.road.live(
      ({ application, hasAgreed }) =>
        hasAgreed &&
        application !== undefined &&
        (['PersonalInfo', 'Homeaddress', 'SowPage'] as const).every((form) => isComplete(application, form)),
    );

  /**
   * Ends in `successEvent` for the status BOOKED and in `pendingEvent` for each other status.
   * Failures go through `refused`, which is given the summary texts.
   */
  doFinalSubmit() {
    const application = this.road.need('application');
    return this.send(this.applications.submit(application), {
      once: this.road.state.order,
      ok: (told) => {
        // Whatever else it says, the bank has the application.
        const applicationStatus = unlessTold(told.applicationStatus, 'SENT');
        // The new status has to be on the road before the outcome is returned, because the result
        // pages check `isBooked` or `isPending` on entry and would otherwise send the customer
        // back to the offer.
        this.road.set({ application: { ...application, applicationStatus } });
        return applicationStatus === 'BOOKED' ? 'successEvent' : 'pendingEvent';
      },
      failed: (why) => refused(why, this.summaryText),
    });
  }

  // The result

  isBooked = () => this.road.live(({ application }) => application?.applicationStatus === 'BOOKED');
  isPending = () => this.road.live(({ application }) => standingOf(application) === 'submitted');

  /**
   * The details come from an inquiry of their own and not from the application on the road, which
   * serves only to ask for them.
   */
  openedAccount = () =>
    this.applications.accountDetailsInquiry(this.road.need('application')).pipe(
      map(({ accountName, displayAccountNumber, currencyCode }) => [
        { title: this.resultText.Lbl_Account, value: accountName },
        { title: this.resultText.Lbl_Number, value: displayAccountNumber },
        { title: this.resultText.Lbl_Currency, value: currencyCode },
      ]),
    );

  /** The way back from there leads to this result, and not to an offer of one more account. */
  depositCheque = (): Promise<void> => this.features.open('LUMORA_MCD');

  /**
   * Both conditions must hold: the status is one of `pendingStatuses`, and a country in the
   * personal or address details lies abroad. It decides the pending text as well as the branch
   * link, so the two agree.
   */
  isPassportDue() {
    const { applicationStatus, details } = this.road.need('application');
    return pendingStatuses.includes(applicationStatus) && checkNonPHFields(details);
  }

  pendingReason = () =>
    this.isPassportDue() ? this.resultText.Txt_PendingBirth : this.resultText.Txt_Pending;

  /** The dashboard has to show the new account. */
  goDashboardPageMCD() {
    // The profile is fetched before the dashboard opens. `catchError` turns a failure into an
    // outcome, so the page can open its sheet instead of receiving an error.
    return this.withLoader(this.profiles.updateCustomer()).pipe(
      map(() => 'goDashboardPage' as const),
      catchError(() => of('failureEvent' as const)),
    );
  }

  private pageShown(page: Parameters<typeof tags.pageShown>[0]) {
    return tags.pageShown(page, this.road.state.application?.applicationId);
  }

  /**
   * Gives undefined while there is no application, so the views passed in need no check of their
   * own. The view is worked out from the live state, and edits show up in its lines.
   */
  private ofApplication<View>(view: (application: Application) => View) {
    return this.road.live(({ application }) => application && view(application));
  }

  private lacks(form: FormName) {
    // Without an application nothing is reported as lacking, so no warning shows. `canSubmit`
    // therefore has to test for the application itself.
    return this.road.live(({ application }) => application !== undefined && !isComplete(application, form));
  }
}
