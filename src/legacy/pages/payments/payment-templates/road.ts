/** Templates, quick transfers, fines and taxes: what one visit to them shares. */
import type { DescribedField, KeyAndValue } from '#base/described-field';
import type { FlowReply } from '#base/flow';
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { Account } from '#legacy/runtime/profile/profile';

export const page = 'kettro-pntt';
export const form = 'pntt-form';

/** The steps, by what the customer does there. */
export const steps = {
  landing: 'pntt-landing-target',
  transfer: 'pntt-transfers-landing-target',
  details: 'pntt-tempDetails-target',
  pay: 'pntt-tempReview-target',
  kinds: 'pntt-tempCreate-target',
  number: 'pntt-tempCreate-setup-target',
  entry: 'pntt-tempCreate-form-target',
  finesSetUp: 'pntt-fines-setup-target',
  charges: 'pntt-fines-list-target',
} as const;

export interface Template {
  readonly templateId: string;
  readonly templateName: string;
  readonly PAYEENAME: string;
  readonly accountNumber: string;
  readonly bankName?: string;
  readonly purpose: string;
  readonly amount: string;
  readonly currency: string;
  /** The account that has paid it so far. */
  readonly srcuuid?: string;
}

export interface Landing extends FlowReply {
  /** From which the customer can pay. */
  readonly accounts?: readonly Account[];
  /** To which he can move money, his cards among them. */
  readonly ownTargets?: readonly Account[];
  /** In which everybody else is paid. */
  readonly currency?: string;
  readonly templates?: readonly Template[];
  readonly paymentTypes?: readonly KeyAndValue[];
  readonly govPaymentTypes?: readonly GovernmentPayment[];
}

/** Traffic fines, and taxes. */
export type GovernmentPayment = 'govPaymentTypeGIBDD' | 'govPaymentTypeTaxes';

interface FlowData {
  /** The template that the customer looks at, pays or changes. */
  template?: Template;
  /** "PT1" for a payment that is no template. */
  paymentType: string;
  /** What the form asks for. */
  fieldType: readonly DescribedField[];
  /** The steps to which the last look, the number and the form lead back. */
  frompage: string;
  fromCreateSetup: string;
  createFormPage: string;
  govPaymentType?: GovernmentPayment;
}

interface Visit {
  readonly flow: FormFlow<'PNT_Flow_Template'>;
  landing: Landing;
  readonly flowData: FlowData;
}

export const road = new Road<Visit>([page], (scope) => ({
  flow: new FormFlow('PNT_Flow_Template', scope),
  landing: { status: 'success', errorCode: '' },
  flowData: { paymentType: '', fieldType: [], frompage: '', fromCreateSetup: '', createFormPage: '' },
}));
