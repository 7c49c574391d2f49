/** Templates, quick transfers, fines and taxes: what one visit to them shares. */
import type { EntryOf, StepReply } from '#bank/calls';
import type { DescribedField } from '#base/described-field';
import { type Decimal, readDecimal } from '#base/money';
import { type Having, listedOrNone } from '#base/told';
import { FormFlow, type Step } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import type { WithAccounts } from '#legacy/runtime/profile/profile';

export const page = 'kettro-pntt';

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

/** The screen of all steps but the first. */
export const screen = 'PNT_Flow_Template/ktro_common_noForm';

export type Landing = WithAccounts<
  StepReply<'PNT_Flow_Template/ktro_common_postsignonflow', ''>,
  'accounts' | 'ownTargets'
>;
type Listed = EntryOf<Landing['templates']>;

export interface Template extends Omit<Listed, 'amount'> {
  readonly templateId: string;
  readonly amount?: Decimal;
}

/** One without a name is called by whom it pays. */
export const templatesIn = ({ templates }: Landing): readonly Template[] =>
  listedOrNone('templateId', templates).map((template) => ({
    ...template,
    templateName: template.templateName || template.PAYEENAME,
    amount: readDecimal(template.amount),
  }));

/** What the state wants to have paid. */
export type Charge = Having<
  'ordinanceNumber',
  EntryOf<StepReply<typeof screen, 'searchCharges'>['finesTaxesList']>
>;

/** Traffic fines, and taxes. */
export type GovernmentPayment = 'govPaymentTypeGIBDD' | 'govPaymentTypeTaxes';

interface FlowData {
  /** The template that the customer looks at, pays or changes. */
  template?: Template;
  /** The one that he is about to pay. */
  charge?: Charge;
  /** "PT1" for a payment that is no template. */
  paymentType: string;
  /** Of the account or card that a new template or payment is for: as the customer reads it, and in full. */
  number?: { readonly shown: string; readonly typed: string };
  /** What the form asks for. */
  fieldType: readonly DescribedField[];
  /** By which the bank has brought the form: it knows by it what the form is for. */
  formStep?: Step<unknown>;
  /** The bank asks for no currency by itself. */
  hasOwnCurrencies?: boolean;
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
  landing: {},
  flowData: { paymentType: '', fieldType: [], frompage: '', fromCreateSetup: '', createFormPage: '' },
}));
