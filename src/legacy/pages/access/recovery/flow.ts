/** The flows for a forgotten user id and a forgotten password. */
import type { FlowReply } from '#base/flow';
import { showMarkup } from '#legacy/toolkit/templates';
import { emptyFields, send } from '#legacy/runtime/steps/send';
import renderSteps from './steps.hbs';

/** Their pages at the bank. */
const flowPages = { choice: 'userDecission', userId: 'forgotcreduid', password: 'forgotcredpwd' } as const;
export type Forgotten = 'userId' | 'password';

/** What the customer is about to get; nothing while he chooses. */
export const state: { flow?: Forgotten } = {};

const steps = () => document.getElementById('forgotSteps');

/** Begins a flow, or the choice between them. */
export const begin = (
  flow: keyof typeof flowPages,
  screenName: string,
  goOn: (reply: FlowReply) => void,
): void =>
  void send(
    {
      pagename: flowPages[flow],
      viewmode: 'page',
      formModel: { preloginFlowStart: 'Y' },
      screenName,
    },
    (reply) => {
      // The page may have come with this reply.
      const place = steps();
      if (place && !place.firstChild) showMarkup(place, renderSteps({}));
      goOn(reply);
    },
  );

/** Sends what the customer has entered. */
export function tell(screenName: string, goOn: (reply: FlowReply) => void): void {
  if (state.flow) void send({ pagename: flowPages[state.flow], viewmode: 'popup', screenName }, goOn);
}

/** Nothing of an earlier visit is to show. */
export const clearSteps = (): void => steps()?.replaceChildren();

export const clearFields = (): void => emptyFields(steps());
