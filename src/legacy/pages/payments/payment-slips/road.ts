/** One payment slip: its flow at the bank. */
import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

export const page = 'kettro-payslipgeneration';
export const form = 'payslip-form';

export const road = new Road([page], (scope) => ({ flow: new FormFlow('paySlipGeneration', scope) }));
