/** The phone registers for push messages. Its answer comes to the page global `setDeviceDetails`. */
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { question } from '#legacy/runtime/device/question';
import { commonLogger } from '#legacy/runtime/log/log';

/** The phone may ask the customer first. */
const registration = question<string>(60_000);

/** Without an id, the phone gets no push messages. */
export const setDeviceDetails = (id = ''): void => registration.settle(id);

/** The id by which messages reach this phone; empty where none do. */
export async function register(): Promise<string> {
  const labels = KT.getNativeLabels();
  const offer = labels && {
    title: labels.pushTitle.message,
    message: labels.pushMessage.message,
    yesButton: labels.pushYesButton.message,
    noButton: labels.pushNoButton.message,
  };
  try {
    return await registration.ask(bridge.registerPush, offer);
  } catch (error) {
    commonLogger(`Error in Retrieving registerPush Success method ${String(error)}`);
    return '';
  }
}
