/** The phone registers for push messages. Its answer comes to the page global `setDeviceDetails`. */
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { question } from '#legacy/runtime/device/question';
import { commonLogger } from '#legacy/runtime/log/log';

/** The phone may ask the customer first. */
const registration = question<string>(60_000);

/** Without an id, the phone gets no push messages. */
export const setDeviceDetails = (id = ''): void => registration.settle(id);

/** In the market's words. Where one is missing, the phone is asked with others for all of it. */
function offer() {
  const { pushTitle, pushMessage, pushYesButton, pushNoButton } = KT.getNativeLabels() ?? {};
  const [title, message] = [pushTitle?.message, pushMessage?.message];
  const [yesButton, noButton] = [pushYesButton?.message, pushNoButton?.message];
  return title && message && yesButton && noButton ? { title, message, yesButton, noButton } : undefined;
}

/** The id by which messages reach this phone; empty where none do. */
export async function register(): Promise<string> {
  try {
    return await registration.ask(bridge.registerPush, offer());
  } catch (error) {
    commonLogger(`Error in Retrieving registerPush Success method ${String(error)}`);
    return '';
  }
}
