/*
 * Loads the known declaration, keeps the customer's answers, submits them and turns each result
 * into a key that the pages map to a next step. What belongs to one pass lives in the road, while
 * the form's values are held by the inherited WealthFormProvider. The request in the road tells
 * whether an application waits, and so whether the end is an answer to it or a page. getSOWDetails
 * has to come first: until it stores the request, no application is recognised.
 */
import { inject } from '@angular/core';
import { type Day, showDay } from '#base/days';
import { fillIn } from '#base/text';
import type { LinkParameters } from '#core/app/lumora-pages';
import { Submission } from '#core/step-up/submission';
import { WealthFormProvider } from '#domains/accounts/shared/public';
import { click } from '#lumora/builders';
import type { Selection } from '#lumora/primitives/core/selection';
import type { Entry, Tap } from '#lumora/providers/calls';
import { refused } from '#lumora/providers/views';
import { type Interdicted, SOW } from './public';
import { text } from './texts';
import { WealthDeclarations } from './wealth-declarations';

interface Road {
  /**
   * Kept here so that isDone asks the very submission that updateSow has sent.
   */
  readonly order: Submission<object>;
  /** Of the application that waits for the answers, if there is one. */
  readonly request: LinkParameters;
  /**
   * Without a date lastTime gives no text.
   */
  readonly declaredOn?: Day;
  /**
   * True or absent, never false; updateSow turns absence into false for the bank.
   */
  readonly isNotificationAccepted?: true;
}

/**
 * The const type parameter keeps the key a literal, so 'answered' isn't widened to string and the
 * outcomes stay distinct in the types.
 */
const toApplication = <const Key extends string>(key: Key, args: Interdicted) => ({ key, args: { ...args } });

export class SourceOfWealthFdm extends WealthFormProvider {
  private readonly declarations = inject(WealthDeclarations);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((scope): Road => ({ order: new Submission(scope), request: {} }));

  /** The form begins with what the bank knows. */
  getSOWDetails({ params: request }: Entry) {
    // Stored before the load, because after a failure tryAgain passes the request on and giveUp
    // reads from it whether an application waits.
    this.road.begin({ request });
    return this.load(this.declarations.getSOWDetails(), {
      ok: ({ sourceOfWealthFlag, declaredOn, declaration }) => {
        // With { check: 'eligibility' } the check is due; a truthy isELBCheckDone beside it makes
        // it not due, and the form is shown whatever the flag says.
        const isCheckDue = request['check'] === SOW.ELB_CHECK && !request['isELBCheckDone'];
        // Where the bank doesn't say whether it asks, the application doesn't hear that it has its answers.
        if (isCheckDue && sourceOfWealthFlag === false)
          return toApplication('answered', { sowCode: SOW.UPD_SUCCESS });
        const { SowFields, additionalSOWFields = {} } = declaration ?? {};
        // The default stands before the spread, so a known answer replaces it, and the field
        // exists even for a customer without an earlier declaration.
        const known = { SowFields: { cannabisFlag: '', ...SowFields }, additionalSOWFields };
        this.beginWith(known);
        this.road.set({ declaredOn });
        return 'asked';
      },
    });
  }

  lastTime = () =>
    this.road.live(
      ({ declaredOn }) => declaredOn && fillIn(this.text.Txt_Known, { day: showDay(declaredOn) }),
    );

  acceptNotification(): void {
    this.road.set({ isNotificationAccepted: true });
  }

  hasAccepted = () => this.road.has('isNotificationAccepted');

  cannabisButtons = () => this.buttons('cannabisFlag');

  /** A yes counts once it is confirmed. */
  setbuttonSelectValueV2({ payload: { clickedItem = '' } }: Tap<Selection>) {
    const isYes = clickedItem === 'Y';
    // A tapped 'Y' is replaced here, so an earlier 'N' is gone too, even if the customer then
    // closes the sheet without confirming. Other values are stored at once.
    this.answerCannabis(isYes ? '' : clickedItem);
    return isYes ? 'confirmCannabis' : 'Noop';
  }

  confirmCannabis(): void {
    this.answerCannabis('Y');
  }

  updateSow() {
    const declaration = this.declaration;
    if (!declaration) return undefined;
    const { order, request, isNotificationAccepted = false } = this.road.state;
    const plan = this.declarations.updateSow(declaration, isNotificationAccepted, this.text.Txt_WhereToLook);
    return this.send(plan, {
      once: order,
      ok: () => {
        // Read from the declaration that was sent, not from the form as it may stand when the
        // reply arrives.
        const { cannabisFlag } = declaration.SowFields;
        if (this.isInterdiction) return toApplication('answered', { sowCode: SOW.UPD_SUCCESS, cannabisFlag });
        return 'done';
      },
      failed: (why) => refused(why, this.text),
      // Leads back to the notice, with the request so that the same application is recognised
      // there.
      unknown: () => ({ key: 'unknown', args: request }),
    });
  }

  isDone = () => this.road.live(({ order }) => order.isDone);

  /** An application hears that it can't go on. */
  turnBack = () => toApplication('left', { sowCode: 'LEFT' });

  giveUp() {
    return this.isInterdiction
      ? toApplication('left', { sowCode: 'LEFT', error: this.text.Hdr_Unavailable })
      : 'leave';
  }

  tryAgain = () => ({ key: 'start', args: this.road.state.request }) as const;

  getSOWDropdownSelectSiteCatalyst(chosen: string) {
    const page = this.commonService.withCountryCode('MobileApp|Lumora|Source of Wealth');
    // A sheet titled "Origin" with the choice "Savings" gives "Origin:Savings".
    const form_field_list = `${this.dropdownSheetTitle()}:${chosen}`;
    return click(page, 'Submit Application', { form_field_list, action: page });
  }

  private answerCannabis(flag: string): void {
    this.answer('SowFields', 'cannabisFlag', flag);
  }

  private get isInterdiction(): boolean {
    return this.road.state.request['interdictionKey'] === SOW.INTERDICT;
  }
}
