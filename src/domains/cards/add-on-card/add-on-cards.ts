/*
 * Carries an application for an add-on card through its calls, from its start through its
 * documents to the signatures or the refusal. The replies of the start and of each document change
 * pass through applicationIn, which yields a new application with the keys for the next call.
 * Callers therefore go on with the application returned last. Starting and signing return a plan,
 * while the other calls to the bank are plain streams.
 */
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, of } from 'rxjs';
import type { Reply } from '#bank/calls';
import { listedIfTold, listedOrNone } from '#base/told';
import { ApiBase } from '#business/api/api-base';
import type { ChosenDocument } from '#business/document-picker';
import { BridgeService } from '#core/bridge/bridge-service';
import { listed, needed } from '#core/calls/reply';
import { servicePath } from '#core/calls/request';
import { ServiceConfigService } from '#core/calls/service-config';
import { PHONE } from '#core/device/phone';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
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
  /**
   * Whether there is a phone is settled once, at construction, and declineByPhone relies on it.
   */
  private readonly hasPhone = inject(PHONE) !== undefined;

  /** By card. A road that begins doesn't wait for a bank that can't tell. */
  pendingApplications(): Observable<ReadonlyMap<string, AddOnApplication>> {
    // The filter has to run before applicationIn, whose needed would otherwise throw for one
    // incomplete entry and, through catchError, empty the whole map. If a card appears twice, its
    // later entry wins.
    return this.call('acquireAddOnSupplementary/pendingApplications').pipe(
      map(
        ({ applicationDetails }) =>
          new Map(
            listed('cardId', applicationDetails)
              // Nobody can go on with one whose keys are missing.
              .filter(({ applicationId, controlFlowId }) => applicationId && controlFlowId)
              .map((one) => [one.cardId, applicationIn(one)]),
          ),
      ),
      catchError(() => of(new Map<string, AddOnApplication>())),
    );
  }

  application(
    cardId: string,
    fields: Readonly<Record<string, string>>,
    whereToLook: string,
  ): Plan<AddOnApplication> {
    // The reply is converted inside the request, so the plan ends with an application that has
    // both keys or it fails.
    return this.steps
      .given({ cardId, fields })
      .request(
        (body) => this.call('acquireAddOnSupplementary/applicationAdd', { body }).pipe(map(applicationIn)),
        { whereToLook: { text: whereToLook } },
      );
  }

  /** The bank answers with what it still needs. */
  addDocument(
    application: AddOnApplication,
    documentType: DocumentType,
    { documentName, documentBase64String }: Pick<ChosenDocument, 'documentName' | 'documentBase64String'>,
  ) {
    // The applicationId travels in the path and the controlFlowId in the body, as in the other
    // calls on an existing application.
    const { applicationId, controlFlowId } = application;
    return this.call('acquireAddOnSupplementary/documentAdd', {
      uri: [applicationId],
      body: { controlFlowId, documentType, documentName, documentBase64String },
    }).pipe(map(applicationIn));
  }

  removeDocument(application: AddOnApplication, documentId: string) {
    const { applicationId, controlFlowId } = application;
    return this.call('acquireAddOnSupplementary/documentDelete', {
      uri: [applicationId],
      body: { controlFlowId, documentId },
    }).pipe(map(applicationIn));
  }

  finalSubmit(
    { applicationId, controlFlowId }: AddOnApplication,
    { PRIMARY, SECONDARY }: Signatures,
    whereToLook: string,
  ): Plan<Decision> {
    // The service gets the bare data of the pictures: 'data:image/png;base64,AAAA' is sent as
    // 'AAAA'. An address without a comma goes out whole, since indexOf gives -1 and the slice then
    // starts at 0.
    return this.steps
      .given({
        controlFlowId,
        primarySignature: dataOf(PRIMARY),
        secondarySignature: dataOf(SECONDARY),
      })
      .request((body) => this.call('acquireAddOnSupplementary/finalSubmit', { uri: [applicationId], body }), {
        whereToLook: { text: whereToLook },
      });
  }

  /** Ends the application: nobody gets a card without the signatures. */
  decline({ applicationId, controlFlowId }: AddOnApplication) {
    // This is the same operation as signing. The missing signatures are what make it a refusal, so
    // they mustn't be filled in here.
    return this.call('acquireAddOnSupplementary/finalSubmit', {
      uri: [applicationId],
      body: { controlFlowId },
    });
  }

  /** Ends it when the session does, too late for the page: the phone sends it. */
  declineByPhone({ applicationId, controlFlowId }: AddOnApplication): void {
    // Without a phone nothing is sent and the caller isn't told.
    if (!this.hasPhone) return;
    const [group, operation] = ['acquireAddOnSupplementary', 'finalSubmit'] as const;
    // The address is put together by hand because the phone sends the request, not this.call.
    // Encoding keeps the id within one path segment, so 'A/2' becomes 'A%2F2'.
    const url = `${this.config.getApiServerUrl()}${servicePath}/${group}/${operation}/${encodeURIComponent(applicationId)}`;
    this.phone.docUploadSubmitSessionAPI(group, operation, url, { controlFlowId }, false);
  }
}

/**
 * Both keys are demanded because every later call needs them. Each pending document gets the
 * proofType of its group, so it can be handled apart from the group. If the bank tells no groups,
 * requiredDocuments stays undefined, whereas a group without documents gets empty lists.
 */
const applicationIn = ({
  applicationId,
  controlFlowId,
  cardMember,
  requiredDocumentsGrouped,
}: Reply<'acquireAddOnSupplementary/applicationAdd'>): AddOnApplication => ({
  applicationId: needed(applicationId),
  controlFlowId: needed(controlFlowId),
  cardMember,
  requiredDocuments: listedIfTold('proofType', requiredDocumentsGrouped)?.map(
    ({ proofType, pendingDocuments, uploadedDocuments }) => ({
      proofType,
      pendingDocuments: listedOrNone('documentIdType', pendingDocuments).map(({ documentIdType }) => ({
        documentIdType,
        proofType,
      })),
      uploadedDocuments: listedOrNone('documentId', uploadedDocuments).map(
        ({ documentId, documentIdType = '', documentName = '' }) => ({
          documentId,
          documentIdType,
          documentName,
        }),
      ),
    }),
  ),
});

/** What follows the media type. */
const dataOf = (address: string): string => address.slice(address.indexOf(',') + 1);
