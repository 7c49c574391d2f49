/*
 * Makes the bank calls of the tax certification: it opens the form, reads the addresses and
 * certifies in two steps. Replies are brought into a fixed shape with defaults for absent papers
 * and addresses, so callers needn't check for them. certify builds a plan in which the declaration
 * goes first and its controlFlowId then travels with the certification. certificationOf makes the
 * body of that second step from the filled-in form and the papers of openForm.
 */
import { inject, Injectable } from '@angular/core';
import { map } from 'rxjs';
import type { Reply } from '#bank/calls';
import type { Day } from '#base/days';
import { ApiBase } from '#business/api/api-base';
import { refusal } from '#core/calls/failure';
import type { WhereToLook } from '#core/market/app-utils';
import { Steps } from '#core/step-up/steps';
import type { Plan } from '#core/step-up/submission';
import type { Address } from '#domains/servicing/contact-details/public';
import { getDocument, getResonableExplanation, gettaxresidencydata, type Papers, type TaxForm } from './form';

/**
 * The papers belong to one opening. A declaration made with those of an earlier one can be
 * refused, so take them from the latest.
 */
export interface Opened {
  readonly papers: Papers;
  /** What the customer has certified before. */
  readonly last?: LastCertification;
}

/**
 * Exists only with a date: a reply that has countries but no certifiedOn counts as no earlier
 * certification, and a date without countries gets an empty list.
 */
export interface LastCertification {
  readonly certifiedOn: Day;
  readonly countries: readonly string[];
}

export type Addresses = Readonly<Record<'residential' | 'mailing', Address>>;

interface Declaration extends Pick<Papers, 'documentType' | 'documentId'> {
  readonly crsFormPurpose: string;
  readonly usTaxId: string;
  /** In the words that the customer has read; empty for who is no citizen or resident there. */
  readonly usResidencyStatus: string;
  readonly fatcaCertificationStatus: string;
  readonly crsCertificationStatus: string;
}

/**
 * The types follow what the form's functions return, so a change there reaches this body without a
 * second edit.
 */
interface Certification {
  readonly residencyStatusCode: string;
  readonly countryOfBirth: string;
  readonly taxResidencies: ReturnType<typeof gettaxresidencydata>;
  readonly reasonableExplanation: ReturnType<typeof getResonableExplanation>;
  readonly documents: ReturnType<typeof getDocument>;
}

/** It is accepted unless the reply says that it is not. */
function accepted(reply: Reply<'taxCertification/declaration'>) {
  // Only an explicit false refuses; a reply without success passes. Throwing inside map makes the
  // observable fail, so no controlFlowId is handed on.
  if (reply.success === false) throw refusal(reply);
  return { controlFlowId: reply.controlFlowId };
}

/** The bank's side of the form. */
@Injectable({ providedIn: 'root' })
export class TaxCertifications extends ApiBase {
  private readonly steps = inject(Steps);

  openForm() {
    return this.call('taxCertification/open').pipe(
      map(({ papers = {}, last }): Opened => ({
        papers: {
          documentType: papers.documentType ?? '',
          documentId: papers.documentId ?? '',
          documentId1: papers.documentId1 ?? '',
          documentType2: papers.documentType2 ?? '',
          documentId2: papers.documentId2 ?? '',
        },
        last: last?.certifiedOn
          ? { certifiedOn: last.certifiedOn, countries: last.countries ?? [] }
          : undefined,
      })),
    );
  }

  getAddresses() {
    return this.call('taxCertification/addresses').pipe(
      map(({ residential = {}, mailing = {} }): Addresses => ({ residential, mailing })),
    );
  }

  /** Changes nothing before the certification that belongs to it. */
  getCRSDeclaration(declaration: Declaration) {
    return this.call('taxCertification/declaration', { body: declaration }).pipe(map(accepted));
  }

  certify(declaration: Declaration, certification: Certification, whereToLook: WhereToLook): Plan {
    // The reply of the ask step joins the given values, which is how controlFlowId reaches the
    // request. The order can't be turned round, since the id comes with the accepted declaration.
    return this.steps
      .given({ declaration, certification })
      .ask((given) => this.getCRSDeclaration(given.declaration))
      .request(
        (given) =>
          this.call('taxCertification/certify', {
            body: { controlFlowId: given.controlFlowId, ...given.certification },
          }),
        { whereToLook },
      );
  }
}

/**
 * With one residence and no explanation the bank still gets one explanation entry with four
 * reasons, all 'N', beside one tax residency and two documents.
 */
export const certificationOf = (form: TaxForm, papers: Papers): Certification => ({
  residencyStatusCode: form.usStatus ?? '',
  countryOfBirth: form.countryOfBirth ?? '',
  taxResidencies: gettaxresidencydata(form),
  reasonableExplanation: getResonableExplanation(form),
  documents: getDocument(papers),
});
