import { inject, Injectable } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiBase } from '#business/api/api-base';
import type { ChosenDocument } from '#business/document-picker';
import { needed, readBy, type ServiceReply } from '#core/calls/reply';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { AddOnApplication, DocumentType, IssuedCard, ProductDetails } from './records';

const group = 'acquireAddOnSupplementary';

/** Who signs: the customer, and whoever gets the card. */
export type Signer = 'PRIMARY' | 'SECONDARY';

/** Pictures, as data addresses. */
export type Signatures = Readonly<Record<Signer, string>>;

/** Applications for cards that others are to have on the customer's account. */
@Injectable({ providedIn: 'root' })
export class AddOnCards extends ApiBase {
  private readonly steps = inject(Steps);

  /** The cards on which there can be another, each with its form, and with an application that waits to be sent. */
  products(): Observable<ServiceReply<{ readonly products: readonly ProductDetails[] }> | null> {
    return this.request(group, 'products');
  }

  application(
    cardId: string,
    fields: Readonly<Record<string, string>>,
    whereToLook: string,
  ): Plan<AddOnApplication> {
    return this.steps
      .given({ cardId, fields })
      .request((form) => this.request<AddOnApplication>(group, 'applicationAdd', form).pipe(whole), {
        whereToLook: { text: whereToLook },
      });
  }

  /** The bank answers with what it still needs. */
  addDocument(
    application: AddOnApplication,
    documentType: DocumentType,
    { documentName, documentBase64String }: Pick<ChosenDocument, 'documentName' | 'documentBase64String'>,
  ): Observable<ServiceReply<AddOnApplication> | null> {
    const document = { documentType, documentName, documentBase64String };
    return this.about<AddOnApplication>(application, 'documentAdd', document).pipe(whole);
  }

  removeDocument(
    application: AddOnApplication,
    documentId: string,
  ): Observable<ServiceReply<AddOnApplication> | null> {
    return this.about<AddOnApplication>(application, 'documentDelete', { documentId }).pipe(whole);
  }

  finalSubmit(application: AddOnApplication, signatures: Signatures, whereToLook: string): Plan<IssuedCard> {
    return this.steps.given(signatures).request(
      ({ PRIMARY, SECONDARY }) =>
        this.about<IssuedCard>(application, 'finalSubmit', {
          consentIndicator: 'Y',
          primarySignature: dataOf(PRIMARY),
          secondarySignature: dataOf(SECONDARY),
        }),
      { whereToLook: { text: whereToLook } },
    );
  }

  /** Ends the application: nobody gets a card without the consent. */
  decline(application: AddOnApplication): Observable<ServiceReply<object> | null> {
    return this.about(application, 'finalSubmit', { consentIndicator: 'N' });
  }

  private about<Data>({ applicationId, controlFlowId }: AddOnApplication, operation: string, body: object) {
    return this.request<Data>(group, operation, { controlFlowId, ...body }, { uriParam: [applicationId] });
  }
}

/** With what the next step needs. */
const whole = readBy((application: AddOnApplication) => ({
  ...application,
  applicationId: needed(application.applicationId),
  requiredDocuments: needed(application.requiredDocuments),
}));

/** What follows the media type. */
const dataOf = (address: string): string => address.slice(address.indexOf(',') + 1);
