/** The push messages that the phone has received and kept. */
import '#legacy/runtime/page/failed';
import '#legacy/runtime/steps/steps';
import { setGlobals } from '#base/page-globals';
import { bridge } from '#bridge/bridge';
import type { PushInbox, PushMessage } from '#bridge/families/push';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { siteCatalyst } from '#legacy/runtime/analytics/tags';
import { isThick } from '#legacy/runtime/device/helper';
import { question } from '#legacy/runtime/device/question';
import { bankStep, FormFlow } from '#legacy/runtime/flow/form-flow';
import { Road } from '#legacy/runtime/flow/road';
import { commonLogger } from '#legacy/runtime/log/log';
import { browserFunc } from '#legacy/runtime/page/address';
import { holdPageFor } from '#legacy/runtime/page/loader';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { leaveRoad, showRefusal } from '#legacy/runtime/steps/send';
import { begin, showSteps } from '#legacy/runtime/steps/show-steps';
import { bind } from '#legacy/toolkit/elements';
import './inbox.css';
import renderList from './list.hbs';
import renderMessage from './message.hbs';
import { texts } from './texts';

declare global {
  // The phone doesn't return its answers to the caller but calls these functions later, with texts
  // even for yes and no.
  interface Window {
    /** The phone answers by these names. */
    setPushMessages?: (inbox: string) => void;
    setPushErrorMessage?: (reason: unknown) => void;
    setPushMessagesDeleteStatus?: (status: string) => void;
    setPushReadDeleteAllChanges?: (isSupported: string) => void;
  }
}

const page = 'kettro-notifications';

interface Inbox {
  readonly flow: FormFlow<'notifications'>;
  /**
   * Kept in the order of the rows, because a tapped row hands over its index into this list.
   */
  messages: readonly PushMessage[];
  /** Older phones know neither read messages nor how to delete all. */
  knowsRead: boolean;
  /**
   * The message opened last, which deleteShown takes its id from.
   */
  shown?: PushMessage;
}

const road = new Road([page], (scope): Inbox => ({
  flow: new FormFlow('notifications', scope),
  messages: [],
  knowsRead: false,
}));

/**
 * Each question joins a call to the phone with the global function that answers it: ask gives a
 * promise, and settle ends it from setGlobals below.
 */
const list = question<string>();
const deletion = question<string>();

setGlobals({
  setPushMessages: (inbox) => list.settle(inbox),
  // A null in place of an answer makes the question fail, with the second value as its reason.
  setPushErrorMessage: (reason) => list.settle(null, reason),
  // Only 'success' counts as an answer. Another status, say 'failed', becomes null and is passed
  // on as the reason that deleteShown logs.
  setPushMessagesDeleteStatus: (status) => deletion.settle(status === 'success' ? status : null, status),
  // This answer settles no question; it only sets the flag, which showList and open read when they
  // run.
  setPushReadDeleteAllChanges: (isSupported) => (road.state.knowsRead = isSupported === 'true'),
});

export function initNotificationInboxCall(): void {
  road.end();
  const start = { ...bankStep('notifications/ktro_common_noForm', '', {}), viewmode: 'page' } as const;
  void begin(road.state.flow.ask(start), notificationsCallback);
  SiteCatalystAPI.addToSiteCatalyst(siteCatalyst.pushNotificationAlertScreen);
}

/**
 * All four conditions must hold. Two of them are texts, so they are compared with 'true', and a
 * missing configuration counts as no.
 */
const keepsMessages = () =>
  isThick() &&
  KT.getPushNotiStorageConfigs()?.storePushNotificationMessage === 'true' &&
  window.isAllowInboxMessageDisplay &&
  KT.getIsPushNotificationTurnedOn() === 'true';

function notificationsCallback(): void {
  browserFunc.setHashValue('pushdashBoard');
  // Where no messages are kept, the phone isn't asked at all and the page shows an empty list.
  if (!keepsMessages()) return receivePushMessageFromNative([]);
  // Asked before the messages, so that the answer can be there when the list is drawn. Phones
  // without this function are passed over, and knowsRead stays false.
  bridge.getPushReadDeleteAllChanges?.();
  readMessages();
}

/** The page waits for the list, as it now is. */
function readMessages(): void {
  // The phone sends JSON as text. Parsing inside then turns a broken text into a rejection, which
  // the handler below logs as 'unreadable'; a missing notificationList is taken as an empty inbox.
  const reading = list
    .ask(bridge.getPushMessages)
    .then((text) => (JSON.parse(text) as Partial<PushInbox>).notificationList ?? []);
  // Both handlers go to the same then, so the second one covers the asking and the parsing but not
  // the drawing of the list.
  road.scope.during(holdPageFor(reading, road.scope)).then(receivePushMessageFromNative, (error: unknown) => {
    // What could not be read may hold messages, which are nothing for a log.
    commonLogger(`No push messages: ${error instanceof SyntaxError ? 'unreadable' : String(error)}`);
    showSteps(page, renderList({ hasFailed: true }));
  });
}

/** iPhones hand them out in any order. */
function receivePushMessageFromNative(messages: readonly PushMessage[]): void {
  // Sorts a copy, as the list handed in is readonly, with the highest id first: 3, 9, 5 become 9,
  // 5, 3.
  road.state.messages = [...messages].sort((one, other) => other.id - one.id);
  showList();
}

function showList(): void {
  const { messages, knowsRead } = road.state;
  // Without knowsRead nothing is marked as new, since a missing isRead would otherwise make every
  // message look unread.
  const rows = messages.map((message) => ({ ...message, isNew: knowsRead && !message.isRead }));
  showSteps(page, renderList({ rows, canDeleteAll: knowsRead && rows.length > 0 }), 'reverse');
}

function open(message: PushMessage): void {
  const { state } = road;
  state.shown = message;
  // The phone is told only of a message that was unread, and only if it can keep that.
  if (state.knowsRead && !message.isRead) {
    bridge.updatePushMessages?.([message.id]);
    // The way back draws the list from the state without asking the phone again, so the mark must
    // be set here too. Comparing by identity works because the tapped message was taken from this
    // very list.
    state.messages = state.messages.map((one) => (one === message ? { ...one, isRead: true } : one));
  }
  showSteps(page, renderMessage(message));
}

function deleteShown(): void {
  const { shown } = road.state;
  if (!shown) return;
  // The promise ends when the phone calls setPushMessagesDeleteStatus. After a success the whole
  // list is read anew; after a failure the messages in the state stay as they were.
  const deleting = deletion.ask(bridge.deletePushMessages, shown.id);
  road.scope.during(holdPageFor(deleting, road.scope)).then(readMessages, (error: unknown) => {
    commonLogger(`A push message was not deleted: ${String(error)}`);
    showRefusal({ status: 'error', errorCode: '', errorMsg: texts.notDeleted });
  });
}

function askToDeleteAll(): void {
  const stay = () => cancelPopup();
  showPopup({
    popupid: 'deleteAllMessages',
    content: texts.confirmDeleteAll,
    leftLabel: texts.keep,
    leftBtnFunc: stay,
    rightLabel: texts.deleteAll,
    rightBtnFunc: () =>
      cancelPopup(() => {
        // Runs as the callback of cancelPopup, so only this button leads to the deletion; keeping
        // and closing both call stay.
        bridge.deleteAllPushMessages?.();
        readMessages();
      }),
    closeFunc: stay,
  });
}

bind(document, {
  'tap .inbox-leave': leaveRoad,
  'tap #notificationList [data-again]': readMessages,
  'tap [data-message]': ({ dataset }) => {
    // An index that is missing or out of range finds no message, and the tap does nothing.
    const message = road.state.messages[Number(dataset['message'])];
    if (message) open(message);
  },
  'tap .inbox-back': showList,
  'tap #inboxDelete': deleteShown,
  'tap #inboxDeleteAll': askToDeleteAll,
});
