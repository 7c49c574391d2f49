/*
 * Lists the customer's applications by how they stand and decides where a tap on one leads. The
 * list and its count come from MyApplications; the visit keeps the count for the notice that there
 * are none, and the chosen application for the page that shows it. A tap goes through choose,
 * which either opens something itself or returns a word that the page turns into a way. So choose
 * has to run before details and standing are read.
 */
import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { showDay } from '#base/days';
import { fillIn } from '#base/text';
import { lookUp } from '#base/words';
import { FeatureLinks } from '#business/feature-links';
import { BridgeService } from '#core/bridge/bridge-service';
import { KtHelperService } from '#core/to-legacy/kt-helper-service';
import type { Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  type ApplicationList,
  type ApplicationRequest,
  FC_FORM,
  MyApplications,
  sourceSystems,
} from './applications';
import { text } from './texts';

/** In the order in which they matter to the customer. "OTHER" is any that the app has no words for, or none. */
const statuses = ['DRAFT', 'PENDING', 'BOOKED', 'DECLINED', 'OTHER'] as const;

const icons = {
  DRAFT: 'c-edit',
  PENDING: 'c-clock',
  BOOKED: 'c-tick',
  DECLINED: 'c-close',
  OTHER: 'c-document',
} as const;

/**
 * A status that is missing or unknown becomes OTHER, so each application falls into exactly one
 * group and none is lost from the list.
 */
const statusOf = ({ applicationStatus }: ApplicationRequest) =>
  statuses.find((status) => status === applicationStatus) ?? 'OTHER';

interface Visit {
  readonly count?: number;
  readonly request?: ApplicationRequest;
}

/** What the customer has applied for, and where he goes on with it. */
export class MyApplicationFdm extends LumoraProviderBase {
  private readonly applications = inject(MyApplications);
  private readonly features = inject(FeatureLinks);
  private readonly ktHelper = inject(KtHelperService);
  private readonly phone = inject(BridgeService);
  private readonly text = this.texts(text);
  private readonly visit = this.pageRoad((): Visit => ({}));

  /** Anew whenever the page shows: he may come back from one that he has just sent. */
  viewApplicationTrackerSummary() {
    // Forgets the count of the last load: until the new one arrives it is undefined, not 0, so
    // hasNone doesn't claim too early that there are none.
    this.visit.set({ count: undefined });
    return this.applications.getApplications().pipe(
      map((list) => {
        this.visit.set({ count: list.applicationCount });
        return this.getApplicationStatus(list);
      }),
    );
  }

  hasNone = (): Observable<boolean> => this.visit.live(({ count }) => count === 0);
  hasRequest = () => this.visit.has('request');

  private getApplicationStatus({ requests }: ApplicationList) {
    // Goes through the statuses, not the applications, which puts the groups in order and keeps
    // the bank's order within each. Pending A, draft B, pending C become B, A, C, with a heading
    // over B and over A. A status without applications gets no heading.
    return statuses.flatMap((status) =>
      requests
        .filter((request) => statusOf(request) === status)
        .map((request, index) => ({
          title: request.productName ?? request.sourceSystemId,
          note: request.startedOn && fillIn(this.text.Txt_Since, { day: showDay(request.startedOn) }),
          imageIcon: icons[status],
          sectionTitle: index === 0 ? this.text[`Hdr_${status}`] : undefined,
          payload: request,
        })),
    );
  }

  /** To where he goes on with it, or to what has come of it. Of any other there is only to tell. */
  async choose({ payload: request }: Tap<ApplicationRequest>) {
    // Kept before anything else, since the page for a single one reads it from here.
    this.visit.set({ request });
    // No status counts as begun, but one that the app doesn't know doesn't, though statusOf calls
    // both OTHER.
    const isBegun = statusOf(request) === 'DRAFT' || !request.applicationStatus;
    if (isBegun) return this.goReviewApplication(request);
    return this.whatHasCome(request);
  }

  /** An account is there also where the bank doesn't say how the application stands. */
  private whatHasCome(request: ApplicationRequest) {
    const { applicationStatus, accountKey } = request;
    // An account alone isn't enough: with a status such as PENDING or DECLINED the customer gets
    // the details.
    const isOpen = accountKey && (!applicationStatus || applicationStatus === 'BOOKED');
    if (!isOpen) return 'details';
    // The order matters: legacy pages within reach show the account themselves, else the phone
    // does so if isWKbinary is set, and failing both the details have to do.
    if (this.ktHelper.hasLegacyPages) return 'account';
    if (!this.appStore.getValue('isWKbinary')) return 'details';
    this.phone.openLegacyLinkout('accountDetails', { options: this.goAccountDetails(request) });
    return undefined;
  }

  private async goReviewApplication(request: ApplicationRequest) {
    const { sourceSystemName, sourceSystemId: applicationId, accountKey: cardId, productCode } = request;
    // Comes first because paper forms have no entry in sourceSystems; further down they would end
    // up as mere details.
    if (sourceSystemName === FC_FORM) return 'contactPage';
    // The account's key serves as the card's id. Without it, or with the rule lvqPCLI on, a credit
    // limit goes on by its link like the others.
    if (sourceSystemName === 'CREDIT_LIMITS' && cardId && !this.rule('lvqPCLI')) {
      // Must be stored before the return, as the way to the screen carries no id of its own.
      this.appStore.addCustStore('pcliCardId', cardId);
      return 'limitScreen';
    }
    const link = lookUp(sourceSystems, sourceSystemName, undefined);
    // Where there is no link, or it isn't offered, a tap still leads somewhere: a draft to its
    // details, one without a status to its account if it has one.
    if (!link || !(await this.features.isOffered(link))) return this.whatHasCome(request);
    await this.features.open(link, { applicationId, cardId, productCode });
    return undefined;
  }

  /**
   * Used twice, for the legacy page and for the phone, so both get the account under the same
   * name.
   */
  goAccountDetails = ({ accountKey: accountId }: ApplicationRequest) => ({ accountId });

  /**
   * Rows without a value are dropped, so an application that lacks a product or a day shows just
   * the rest.
   */
  details = () => {
    const { productName, startedOn, sourceSystemId } = this.visit.need('request');
    return [
      { title: this.text.Lbl_Product, value: productName },
      { title: this.text.Lbl_Since, value: startedOn && showDay(startedOn) },
      { title: this.text.Lbl_Reference, value: sourceSystemId },
    ].filter(({ value }) => value);
  };

  standing = () => {
    const request = this.visit.need('request');
    const status = statusOf(request);
    // Booked doesn't always mean that there is an account to go to: without a key it gets a text
    // of its own, in place of the one for BOOKED.
    return status === 'BOOKED' && !request.accountKey ? this.text.Txt_Done : this.text[`Txt_${status}`];
  };
}
