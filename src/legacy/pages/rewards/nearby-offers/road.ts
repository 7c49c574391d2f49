import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

export const page = 'kettro-lbo';

export const road = new Road([page], (scope) => ({
  flow: new FormFlow<'lboSettings' | 'offerpage'>('lboSettings', scope),
  /** The customer has come by the settings, and not by a message of his phone. */
  hasSettings: false,
}));
