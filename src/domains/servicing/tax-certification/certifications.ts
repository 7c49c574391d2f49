import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { CallFailure } from '#core/calls/failure';
import { rsData } from '#core/calls/reply';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Address } from '#domains/servicing/contact-details/public';
import { getDocument, getResonableExplanation, gettaxresidencydata, type Papers, type TaxForm } from './form';

export interface Opened {
  readonly papers: Papers;
  /** What the customer has certified before. */
  readonly last?: LastCertification;
}

export interface LastCertification {
  readonly certifiedOn: Day;
  readonly countries: readonly string[];
}

export type Addresses = Readonly<Record<'residential' | 'mailing', Address>>;

export interface Declaration extends Pick<Papers, 'documentType' | 'documentId'> {
  readonly crsFormPurpose: string;
  readonly usTaxId: string;
  /** In the words that the customer has read; empty for who is no citizen or resident there. */
  readonly usResidencyStatus: string;
  readonly fatcaCertificationStatus: string;
  readonly crsCertificationStatus: string;
}

/** A declaration is accepted unless the reply says that it is not. */
export interface DeclarationReply {
  readonly success?: boolean;
  readonly controlFlowId: string;
}

export interface Certification {
  readonly residencyStatusCode: string;
  readonly countryOfBirth: string;
  readonly taxResidencies: ReturnType<typeof gettaxresidencydata>;
  readonly reasonableExplanation: ReturnType<typeof getResonableExplanation>;
  readonly documents: ReturnType<typeof getDocument>;
}

function accepted(reply: DeclarationReply) {
  if (reply.success === false) throw new CallFailure(200, JSON.stringify(reply));
  return { controlFlowId: reply.controlFlowId };
}

/** The bank's side of the form. */
@Injectable({ providedIn: 'root' })
export class TaxCertifications extends ApiBase {
  private readonly steps = inject(Steps);

  openForm() {
    return this.requestWithoutRow<Opened>('taxCertification', 'open');
  }

  getAddresses() {
    return this.requestWithoutRow<Addresses>('taxCertification', 'addresses');
  }

  /** Changes nothing before the certification that belongs to it. */
  getCRSDeclaration(declaration: Declaration) {
    return this.requestWithoutRow<DeclarationReply>('taxCertification', 'declaration', declaration);
  }

  certify(declaration: Declaration, certification: Certification, whereToLook: WhereToLook): Plan {
    return this.steps
      .given({ declaration, certification })
      .prepare((given) => this.getCRSDeclaration(given.declaration).pipe(map(rsData), map(accepted)))
      .request(
        (given) =>
          this.requestWithoutRow('taxCertification', 'certify', {
            controlFlowId: given.controlFlowId,
            ...given.certification,
          }),
        { whereToLook },
      );
  }
}

export const certificationOf = (form: TaxForm, papers: Papers): Certification => ({
  residencyStatusCode: form.usStatus ?? '',
  countryOfBirth: form.countryOfBirth ?? '',
  taxResidencies: gettaxresidencydata(form),
  reasonableExplanation: getResonableExplanation(form),
  documents: getDocument(papers),
});
