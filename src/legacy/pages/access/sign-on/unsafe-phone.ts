import { lifeOfPage } from '#base/scope';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { question } from '#legacy/runtime/device/question';
import { commonLogger } from '#legacy/runtime/log/log';
import { Sandbox } from '#legacy/runtime/page/hub';
import { showPopup } from '#legacy/runtime/page/popup';
import { texts } from './texts';

type Answer = readonly unknown[];

/** Phones look after their safety where they keep certificates, and tell of both at once. */
const safety = question<Answer>();

new Sandbox().startListening(lifeOfPage, {
  isCFCAenabledCallback: (answer: Answer) => safety.settle(answer),
});

/** Warns a customer before he types a secret on a phone that says it isn't safe. What he does then is up to him. */
export async function warnOfUnsafePhone(): Promise<void> {
  if (!isThick()) return;
  try {
    const [isLookedAfter, , isSafe] = await safety.ask(bridge.isCFCAenabled);
    if (String(isLookedAfter) === 'true' && String(isSafe) === 'false')
      showPopup({
        popupid: 'unsafePhone',
        heading: texts.unsafePhone,
        content: texts.whyUnsafe,
        leftLabel: KT.getOKLbl(),
      });
  } catch (error) {
    commonLogger(error);
  }
}
