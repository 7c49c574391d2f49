import type { FlowReply } from '#base/flow';
import type { Fields } from '#legacy/runtime/calls/post';
import { appController } from '#legacy/runtime/flow/app-controller';
import { showMobileSignonErrorPanel } from './messages';
import { keepWishes } from './wishes';

/**
 * Takes a step of the sign-on's flow: with these fields or, without any, with those of the forms. What waits for the
 * sign-on goes on waiting.
 */
export function takeStep(callback: (reply: FlowReply) => void, formModel?: Fields): void {
  keepWishes();
  void appController({
    appname: 'kettro',
    pagename: 'authenticate',
    viewmode: 'page',
    pagetransition: 'none',
    screenName: 'ktro_signonauthenticate',
    formModel,
    callback,
    errCallback: (message) => {
      keepWishes(false);
      showMobileSignonErrorPanel(message);
    },
  });
}
