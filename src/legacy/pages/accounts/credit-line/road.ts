import { FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';

/** Its id and its name. */
export const form = 'orlavine-setup';

export const page = `kettro-${form}`;

export const road = new Road([page], (scope) => ({
  flow: new FormFlow('orlavineSetup', scope),
}));
