import type { FlowReply } from '#base/flow';
import { KT } from '../../record/record';
import { appController, type AppControllerRequest } from './app-controller';

export type FlowCall = Omit<AppControllerRequest, 'appname' | 'callback'>;

/**
 * Calls a page of the bank's flows and waits until the flow goes on: after whatever proof of identity the bank wants
 * first. A refusal is a reply, too. There is none when the customer has given up or the call has failed: he knows why.
 */
export const callFlow = (call: FlowCall): Promise<FlowReply | undefined> =>
  new Promise((resolve) => {
    const cancel = () => resolve(undefined);
    appController({
      appname: 'kettro',
      ...call,
      callback: (reply) => KT.mfa?.mfaUserFlowChecks(reply, { goOn: resolve, cancel }),
    })?.catch(cancel);
  });

export const isRefused = ({ status, errorCode }: FlowReply): boolean =>
  status !== 'success' || errorCode !== '0000';
