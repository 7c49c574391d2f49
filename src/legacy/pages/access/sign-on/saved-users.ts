/** The list from which customers choose the user id that they sign on with. */
import { perSession } from '#base/session';
import { isSameUser } from '#base/user-id';
import { KT } from '#legacy/record/record';
import { type TextField, uncover } from '#legacy/runtime/fields/field';
import { presignonFlowNavigation } from '#legacy/runtime/launch/sign-on';
import { commonLogger } from '#legacy/runtime/log/log';
import { Sandbox } from '#legacy/runtime/page/hub';
import { unblockUI } from '#legacy/runtime/page/loader';
import { setClass } from '#legacy/toolkit/elements';
import { pages } from '#legacy/toolkit/pages';
import { addMarkup, showMarkup } from '#legacy/toolkit/templates';
import { signon, userForgotten, userListPage } from './signon';
import render from './user-list.hbs';
import renderShell from './user-list-shell.hbs';
import {
  forgetUser,
  getSelectedUIDstatus,
  maskUserId,
  rememberedIds,
  type rememberUserIdList,
  setSelectedUIDstatus,
  storeRememberedIds,
} from './users';
import { keepWishes } from './wishes';

declare module '#legacy/record/added-later' {
  interface AddedLater {
    rememberUserIdList: typeof rememberUserIdList & {
      /** There once the sign-on pages are. */
      savedUserIDFunction(): typeof savedUsers;
    };
  }
}

/** As many user ids are remembered at most. */
const most = 10;

/** What the customer wants of the phone once he is signed on. A box that he found empty and left so says nothing. */
const box = perSession((): { wish?: 'remember' | 'forget'; tickedFor?: string } => ({}));

/**
 * Makes a user id the active one, and answers which one that is. Without a value, or at the first place of the list,
 * it is that of the sign-on page. A number is a place in the list, never a user id; "blank" empties the page's fields.
 */
function inputValue(value?: string | number): string {
  if (value === 'blank') {
    for (const field of document.querySelectorAll<TextField>('.rememberMainField')) uncover(field, '');
  } else if (value && Number.isNaN(Number(value))) setSelectedUIDstatus('activeUserID', String(value));
  if (!value && signon.userId) setSelectedUIDstatus('activeUserID', signon.userId);
  return getSelectedUIDstatus('activeUserID');
}

/** Remembers who has signed on, if he wants it. Who has taken the tick away is forgotten. */
function submitUserID(): void {
  const { wish } = box();
  const userId = wish && inputValue();
  if (userId) (wish === 'remember' ? remember : forget)(userId);
}

function forget(userId: string): void {
  forgetUser(userId);
  new Sandbox().publish(userForgotten, userId);
}

/** Adds the user id to the list while there is room. A known one takes the letter case of this time. */
function remember(userId: string): void {
  setSelectedUIDstatus('activeUserID', userId);
  const ids = rememberedIds();
  const isSame = (id: string) => isSameUser(id, userId);
  const isKnown = ids.some(isSame);
  setSelectedUIDstatus('isLastSelected', String(isKnown));
  if (isKnown) storeRememberedIds(ids.map((id) => (isSame(id) ? userId : id)));
  else if (ids.length < most) storeRememberedIds([...ids, userId]);
}

/** Draws the list with this user id marked. */
function renderTemplate(selected: string): void {
  const container = document.getElementById('userListViewContainer');
  const ids = rememberedIds();
  const isFull = ids.length >= most;
  const header = isFull ? KT.getchangeHeader() : KT.getselectHeader();
  if (!header) commonLogger('select header not initialized');
  const users = ids.map((userId) => ({ userId, shown: maskUserId(userId), isSelected: userId === selected }));
  const canRegister = KT.getRegisterLinkDisplay() !== 'false' && Boolean(signon.registerLinkCall);
  if (container) showMarkup(container, render({ header, isFull, users, canRegister }));
}

function callUserPageContent(): void {
  const place = rememberedIds().lastIndexOf(getSelectedUIDstatus('activeUserID'));
  const selected = inputValue(Math.max(place, 0));
  renderTemplate(selected);
  setSelectedUIDstatus('lastSelectedValue', selected);
  unblockUI();
}

const checkBox = () => document.querySelector<HTMLInputElement>('.rememberUserIDcheck');

/** Takes what the check box says when the page is drawn. Where there is none, nobody is remembered. */
function checkRememberOnsubmit(): void {
  const isTicked = checkBox()?.checked;
  Object.assign(box(), {
    wish: isTicked ? 'remember' : undefined,
    tickedFor: isTicked ? signon.userId : undefined,
  });
}

function rememberCheckTrigger(): void {
  commonLogger('Remember User Id checkbox is checked');
  Object.assign(box(), { wish: checkBox()?.checked ? 'remember' : 'forget', tickedFor: undefined });
}

/** A tick that was there already is that of the customer whom the page began with. */
function typeUserId(userId: string): void {
  signon.userId = userId;
  const check = checkBox();
  const { tickedFor } = box();
  if (!check || !tickedFor) return;
  check.checked = isSameUser(userId, tickedFor);
  box().wish = check.checked ? 'remember' : undefined;
}

/** Uncovers the button that removes the entry. */
function swipeToDelete(entry: HTMLElement): void {
  setClass('.userListLink', 'ProcessDelete', false);
  entry.classList.add('ProcessDelete');
}

/** The customer stays at the sign-on: what he wanted to do after it still counts. */
function openUserList(): void {
  keepWishes();
  if (!document.getElementById(userListPage)) addMarkup(renderShell({}));
  pages.change(userListPage, { transition: 'slide' });
}

/** Signs on with the user id, or with one that is yet to be typed. */
function choose(userId = ''): void {
  signon.userId = userId;
  setSelectedUIDstatus('activeUserID', userId);
  presignonFlowNavigation();
}

const remove = (userId: string): void => void KT.touchID.confirmRemoval(userId, () => takeOff(userId));

function takeOff(userId: string): void {
  forget(userId);
  if (isSameUser(signon.userId ?? '', userId)) signon.userId = '';
  if (rememberedIds().length > 0) renderTemplate(getSelectedUIDstatus('activeUserID'));
  else choose();
}

export const savedUsers = {
  openUserList,
  inputValue,
  submitUserID,
  remember,
  renderTemplate,
  callUserPageContent,
  checkRememberOnsubmit,
  rememberCheckTrigger,
  typeUserId,
  swipeToDelete,
  choose,
  remove,
};
