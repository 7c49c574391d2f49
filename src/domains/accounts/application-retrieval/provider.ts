/*
 * Keeps what a visitor types, asks for a code, fetches his pending applications with it and hands
 * the selected one to account opening. The calls build on each other: requestCode marks the road
 * as asked, retrieve stores the answer, and navigateToKeslPage needs both that answer and a
 * selection. The guards of the pages read the same state. Keys name the next page, and undefined
 * keeps the visitor where he is.
 */
import { inject } from '@angular/core';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { onlyOne } from '#base/told';
import { AccountOpening } from '#domains/accounts/shared/account-opening';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { fieldView, type PickerOption, refused } from '#lumora/providers/views';
import {
  ApplicationRetrieval,
  detailsIn,
  handOver,
  hasCard,
  type PendingApplication,
  type Retrieved,
  type Typed,
} from './retrieval';
import { text } from './texts';

interface Road extends Typed {
  /** The bank has sent a code, if it knows anybody to send it to. */
  readonly isAsked?: true;
  readonly code: string;
  /**
   * Set when the code was wrong, and cleared as soon as another is typed or requested.
   */
  readonly codeError?: string;
  /**
   * Present even when the answer held no applications, so hasFound means answered and not that
   * there is one.
   */
  readonly retrieved?: Retrieved;
  /**
   * One of the objects in retrieved, since the picker marks it by identity.
   */
  readonly selected?: PendingApplication;
}

/** A visitor finds an application that he has left pending, and goes on with it. */
export class ApplicationRetrievalFdm extends LumoraProviderBase {
  private readonly retrieval = inject(ApplicationRetrieval);
  private readonly opening = inject(AccountOpening);
  private readonly text = this.texts(text);
  private readonly road = this.pageRoad((): Road => ({
    reference: '',
    countryCode: '+852',
    mobile: '',
    email: '',
    code: '',
  }));

  isByContactSupported = (): boolean => this.rule('isApplicationRetrievalFlowSupported');
  /**
   * Asks detailsIn, as requestCode does, so the button is enabled exactly when a request can be
   * made.
   */
  hasDetails = () => this.road.live((typed) => detailsIn(typed) !== undefined);
  isAsked = () => this.road.has('isAsked');
  /**
   * Spaces alone do not count, in line with retrieve, which trims the code before sending it.
   */
  hasCode = () => this.road.live(({ code }) => code.trim() !== '');
  hasFound = () => this.road.has('retrieved');
  hasSelected = () => this.road.has('selected');
  canApply = () => this.opening.isOffered();

  referenceField = () => this.road.live(({ reference: value }) => fieldView({ value }));
  mobileField = () => this.road.live(({ mobile: value }) => fieldView({ value }));
  emailField = () => this.road.live(({ email: value }) => fieldView({ value }));
  codeField = () => this.road.live(({ code: value, codeError: error }) => fieldView({ value, error }));

  enterReference({ payload: reference }: Tap<string>): void {
    this.road.set({ reference });
  }

  enterMobile({ payload: mobile }: Tap<string>): void {
    this.road.set({ mobile });
  }

  enterEmail({ payload: email }: Tap<string>): void {
    this.road.set({ email });
  }

  enterCode({ payload: code }: Tap<string>): void {
    // The error belongs to the code sent before, so it goes with the first change.
    this.road.set({ code, codeError: undefined });
  }

  chosenCountryCode = () => this.road.live(({ countryCode: chosen }) => ({ chosen }));

  getCountryCodeOption = () =>
    this.road.live(({ countryCode }) =>
      this.text.CountryCodes.map(({ key, country }): PickerOption & Tap<string> => ({
        title: key,
        note: country,
        isChosen: key === countryCode,
        payload: key,
      })),
    );

  chooseCountryCode({ payload: countryCode }: Tap<string>): void {
    this.road.set({ countryCode });
  }

  /**
   * Asks for a code to be sent and, once that is done, opens the way to the code page.
   */
  requestCode() {
    const details = detailsIn(this.road.state);
    // The button is off while details are missing, so getting here means that the method was
    // called out of turn.
    if (!details) throw new Error('There is nothing to look for yet');
    return this.load(this.retrieval.requestCode(details), {
      ok: () => {
        // A new code makes the old entry and its error void. An earlier answer is dropped as well,
        // so the pending page stays shut until the new code is accepted.
        this.road.set({ isAsked: true, code: '', codeError: undefined, retrieved: undefined });
        return 'asked';
      },
      failed: (why) => refused(why, this.text),
    });
  }

  retrieve() {
    return this.load(this.retrieval.getPendingApplications(this.road.state.code.trim()), {
      ok: (retrieved) => {
        const { pendingApplications: pending } = retrieved;
        // A sole application is selected at once, and the visitor can go straight on. With two he
        // has to choose first, as hasSelected keeps the button off.
        this.road.set({ retrieved, selected: onlyOne(pending) });
        return pending.length > 0 ? 'found' : 'none';
      },
      failed: (why) => {
        // Only a wrong code is shown at the field, and undefined leaves the visitor on the page to
        // try again. Other failures go to the error sheet.
        if (why.customCode !== 'WRONG_CODE') return refused(why, this.text);
        this.road.set({ codeError: this.text.Err_WRONG_CODE });
        return undefined;
      },
    });
  }

  /**
   * Needs the answer to the code, which the guard of the pending page ensures. The list is read
   * once, while the mark follows the selection.
   */
  pendingApplications() {
    const { pendingApplications } = this.road.need('retrieved');
    return this.road.live(({ selected }) =>
      pendingApplications.map((application): PickerOption & Tap<PendingApplication> => ({
        title: hasCard(application) ? this.text.Txt_Bundle : this.text.Txt_Account,
        note: this.standingOf(application),
        isChosen: application === selected,
        payload: application,
      })),
    );
  }

  select({ payload: selected }: Tap<PendingApplication>): void {
    this.road.set({ selected });
  }

  /**
   * Hands over the selected application with the controlFlowId of the answer that contained it, so
   * both must be in the state by now.
   */
  navigateToKeslPage() {
    const { controlFlowId } = this.road.need('retrieved');
    return this.opening.open(handOver(this.road.need('selected'), controlFlowId));
  }

  /**
   * Opens without an application to hand over, and so begins a new one.
   */
  startNew() {
    return this.opening.open();
  }

  /**
   * Describes an application by its reference, with the day it was begun if that is known. An
   * appointment is added as a second sentence.
   */
  private standingOf({ applicationId: reference, startedOn, appointment }: PendingApplication): string {
    const begun = startedOn
      ? fillIn(this.text.Txt_Started, { reference, day: showDay(startedOn) })
      : reference;
    const { day, time, branchName: branch } = appointment ?? {};
    // The sentence on the appointment has places for day, time and branch. If one of them is
    // missing it is left out as a whole, so a day and time without a branch show just the first
    // part.
    if (!day || !time || !branch) return begun;
    return `${begun}. ${fillIn(this.text.Txt_Appointment, { day: showDay(day), time, branch })}`;
  }
}
