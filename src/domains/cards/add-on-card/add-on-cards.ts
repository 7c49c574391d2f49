import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of, tap } from 'rxjs';
import type { Reply } from '#bank/calls';
import { unlessDone } from '#business/api/answers';
import { ApiBase } from '#business/api/api-base';
import type { ChosenDocument } from '#business/document-picker';
import { BridgeService } from '#core/bridge/bridge-service';
import { CallFailure, isRefusedChange } from '#core/calls/failure';
import {
  havingAny,
  havingOrNone,
  listed,
  needed,
  readBy,
  rsData,
  type ServiceReply,
} from '#core/calls/reply';
import { servicePath } from '#core/calls/request';
import { ServiceConfigService } from '#core/calls/service-config';
import { PHONE } from '#core/device/phone';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import { isSameAccount } from '#core/stores/customer-profile';
import type { AddOnApplication, DocumentType } from './records';

/** Who signs: the customer, and whoever gets the card. */
export type Signer = 'PRIMARY' | 'SECONDARY';

/** Pictures, as data addresses. */
export type Signatures = Readonly<Record<Signer, string>>;

/** The bank's word, if it has one already. */
export type Decision = Reply<'acquireAddOnSupplementary/finalSubmit'>;

/** Applications for cards that others are to have on the customer's account. */
@Injectable({ providedIn: 'root' })
export class AddOnCards extends ApiBase {
  private readonly steps = inject(Steps);
  private readonly config = inject(ServiceConfigService);
  private readonly phone = inject(BridgeService);
  private readonly hasPhone = inject(PHONE) !== undefined;

  /** By card. A road that begins doesn't wait for a bank that can't tell. */
  pendingApplications(): Observable<ReadonlyMap<string, AddOnApplication>> {
    return this.begun().pipe(
      map((begun) => new Map([...begun].flatMap(([id, one]) => (one ? [[id, one] as const] : [])))),
      catchError(() => of(new Map<string, AddOnApplication>())),
    );
  }

  /** With nothing for one that nobody can go on with, as its keys are missing. */
  private begun(): Observable<ReadonlyMap<string, AddOnApplication | undefined>> {
    return this.call('acquireAddOnSupplementary/pendingApplications').pipe(
      map(rsData),
      map(
        ({ applicationDetails }) =>
          new Map(
            listed('cardId', applicationDetails).map((one) => [
              one.cardId,
              one.applicationId && one.controlFlowId ? applicationIn(one) : undefined,
            ]),
          ),
      ),
    );
  }

  /** @param before the one whose place it takes: while the bank has that as it was, it has not taken the next. */
  application(
    cardId: string,
    fields: Readonly<Record<string, string>>,
    whereToLook: string,
    before?: AddOnApplication,
  ): Plan<AddOnApplication> {
    const profile = this.appStore.getCustomerProfile();
    const isBefore = (one?: AddOnApplication) =>
      before !== undefined &&
      one?.applicationId === before.applicationId &&
      one.controlFlowId === before.controlFlowId;
    const isBegun = this.begun().pipe(
      map((begun) => [...begun].some(([id, one]) => isSameAccount(profile, id, cardId) && !isBefore(one))),
    );
    return this.steps
      .given({ cardId, fields })
      .request(
        (body) =>
          this.call('acquireAddOnSupplementary/applicationAdd', { body }).pipe(
            unlessDone(isBegun),
            readBy(applicationIn),
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** The bank answers with what it still needs. */
  addDocument(
    application: AddOnApplication,
    documentType: DocumentType,
    { documentName, documentBase64String }: Pick<ChosenDocument, 'documentName' | 'documentBase64String'>,
  ) {
    const { applicationId, controlFlowId } = application;
    const request = this.call('acquireAddOnSupplementary/documentAdd', {
      uri: [applicationId],
      body: { controlFlowId, documentType, documentName, documentBase64String },
    });
    return this.unlessTaken(application, request.pipe(readBy(applicationIn)));
  }

  removeDocument(application: AddOnApplication, documentId: string) {
    const { applicationId, controlFlowId } = application;
    const request = this.call('acquireAddOnSupplementary/documentDelete', {
      uri: [applicationId],
      body: { controlFlowId, documentId },
    });
    return this.unlessTaken(application, request.pipe(readBy(applicationIn)));
  }

  /** A no may be to the repetition of what the bank has taken: then its list of documents is another one. */
  private unlessTaken(
    before: AddOnApplication,
    change: Observable<ServiceReply<AddOnApplication> | null>,
  ): Observable<ServiceReply<AddOnApplication> | null> {
    return change.pipe(
      tap((reply) => rsData(reply)),
      catchError((no: unknown) =>
        this.pendingApplications().pipe(
          map((pending) => {
            const now = [...pending.values()].find((one) => one.applicationId === before.applicationId);
            if (now && documentsOf(now) !== documentsOf(before))
              return { rs: { success: true, rsData: now } } as const;
            if (now && no instanceof CallFailure) no.mayBeDone = false;
            // Without its list, nobody knows.
            throw now || !isRefusedChange(no) ? no : new CallFailure(200, '');
          }),
        ),
      ),
    );
  }

  finalSubmit(
    { applicationId, controlFlowId }: AddOnApplication,
    { PRIMARY, SECONDARY }: Signatures,
    whereToLook: string,
  ): Plan<Decision> {
    return this.steps
      .given({
        controlFlowId,
        primarySignature: dataOf(PRIMARY),
        secondarySignature: dataOf(SECONDARY),
      })
      .request(
        (body) =>
          this.call('acquireAddOnSupplementary/finalSubmit', { uri: [applicationId], body }).pipe(
            unlessDone(this.isClosed(applicationId)),
          ),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** Ends the application: nobody gets a card without the signatures. */
  decline({ applicationId, controlFlowId }: AddOnApplication) {
    return this.call('acquireAddOnSupplementary/finalSubmit', {
      uri: [applicationId],
      body: { controlFlowId },
    }).pipe(unlessDone(this.isClosed(applicationId)));
  }

  /** It waits for the customer no more. */
  private isClosed(applicationId: string): Observable<boolean> {
    return this.begun().pipe(
      map((begun) => ![...begun.values()].some((one) => one?.applicationId === applicationId)),
    );
  }

  /** Ends it when the session does, too late for the page: the phone sends it. */
  declineByPhone({ applicationId, controlFlowId }: AddOnApplication): void {
    if (!this.hasPhone) return;
    const [group, operation] = ['acquireAddOnSupplementary', 'finalSubmit'] as const;
    const url = `${this.config.getApiServerUrl()}${servicePath}/${group}/${operation}/${encodeURIComponent(applicationId)}`;
    this.phone.docUploadSubmitSessionAPI(group, operation, url, { controlFlowId }, false);
  }
}

const applicationIn = ({
  applicationId,
  controlFlowId,
  cardMember,
  requiredDocumentsGrouped,
}: Reply<'acquireAddOnSupplementary/applicationAdd'>): AddOnApplication => ({
  applicationId: needed(applicationId),
  controlFlowId: needed(controlFlowId),
  cardMember,
  requiredDocuments: havingAny('proofType', requiredDocumentsGrouped)?.map(
    ({ proofType, pendingDocuments, uploadedDocuments }) => ({
      proofType,
      pendingDocuments: havingOrNone('documentIdType', pendingDocuments).map(({ documentIdType }) => ({
        documentIdType,
        proofType,
      })),
      uploadedDocuments: havingOrNone('documentId', uploadedDocuments).map(
        ({ documentId, documentIdType = '', documentName = '' }) => ({
          documentId,
          documentIdType,
          documentName,
        }),
      ),
    }),
  ),
});

/** Some banks name only those that are missing. */
const documentsOf = ({ requiredDocuments = [] }: AddOnApplication): string =>
  requiredDocuments
    .flatMap(({ uploadedDocuments, pendingDocuments }) => [
      ...uploadedDocuments.map(({ documentId }) => documentId),
      ...pendingDocuments.map(({ documentIdType }) => documentIdType),
    ])
    .join();

/** What follows the media type. */
const dataOf = (address: string): string => address.slice(address.indexOf(',') + 1);
