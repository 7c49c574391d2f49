/*
 * Takes over the error that a road has left in the shared values, shows it, and decides where its
 * buttons and closing lead. Entry moves the error from the request to `lvqCommonErrorPayload`,
 * from which the views, the presses and the tags all read. A press either puts a further error in
 * its place, names a page to go to, or closes the drawer along with sheets below it.
 */
import { inject } from '@angular/core';
import { filter, map, type Observable } from 'rxjs';
import { session } from '#base/session';
import type { SiteCatalystData } from '#core/domains/meta-event';
import { NotificationService } from '#core/step-up/notification-service';
import { lumoraNotificationCodes } from '#core/step-up/notifications';
import { cta, type PageId, withCountryCode } from '#lumora/builders';
import type { PageEntry, Tap } from '#lumora/providers/calls';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import {
  type ButtonGroup,
  type CommonButton,
  type ErrorPayload,
  getCommonBtns,
  tagFor,
} from './error-payload';

/** Shows the errors that roads hand over, each in the road's own drawer, and leads on from there. */
export class WealthErrorDrawerFdm extends LumoraProviderBase {
  private readonly bus = inject(NotificationService);
  /** Closing leads on once. When that page can't be had, the next time closes the drawer. */
  private readonly hasRedirected = new WeakSet<ErrorPayload>();

  /** Each request is for one drawer, and opens it once. */
  getCommonErrorPagePageStartSubject({ pageId }: PageEntry): 'shown' | 'none' {
    // A request for another drawer is left where it is, for that drawer to find. The right one is
    // cleared, so entering again without a new request gives "none".
    const task = this.getValue('lvqCommonErrorPageStartTask');
    if (task?.pageName !== pageId) return 'none';
    this.clearValue('lvqCommonErrorPageStartTask');
    this.setValue('lvqCommonErrorPayload', task.payload);
    return 'shown';
  }

  title = () => this.show(({ title }) => title);
  message = () => this.show(({ errorMsg }) => errorMsg);

  links = () =>
    this.show((error) =>
      getCommonBtns(error, 'rows').map((button) => ({
        title: button.text,
        imageIcon: button.icon ?? 'c-checklist',
        payload: button,
      })),
    );
  buttonsInLine = () => this.buttons('line');
  buttonsInColumn = () => this.buttons('column');

  /**
   * The further error comes first, even if the button has a page of its own. Otherwise the
   * button's page goes before the one in `closeEvent`, and only without either do further sheets
   * close. The error is read at the start because those sheets are counted from it after the
   * choice is made.
   */
  onCommonBtnClick({ payload: { payload: pressed } }: Tap<CommonButton>) {
    const error = this.getValue('lvqCommonErrorPayload');
    if (error?.next && error.nextBtnIdx === pressed.idx) {
      this.setValue('lvqCommonErrorPayload', error.next);
      return 'next' as const;
    }
    const key = pressed.target ?? error?.closeEvent?.redirectTo;
    if (!key) this.closeFurtherSheets(error);
    this.clearValue('lvqCommonErrorPayload');
    return key ? { key, args: pressed.payload } : ('closed' as const);
  }

  /**
   * Unlike a press, this leaves the error in the shared values. The next closing then finds the
   * same object in `hasRedirected`, and closes instead of leading on again.
   */
  closeCommonErrorPage(): PageId | 'closed' {
    const error = this.getValue('lvqCommonErrorPayload');
    const redirectTo = error?.closeEvent?.redirectTo;
    if (error && redirectTo && !this.hasRedirected.has(error)) {
      this.hasRedirected.add(error);
      return redirectTo;
    }
    this.closeFurtherSheets(error);
    return 'closed';
  }

  getCommonErrorCTASiteCatalyst({ text }: CommonButton): SiteCatalystData | undefined {
    // Once a press has cleared the error there is no tag to give. Without a record of its own, an
    // error titled "Conflict" gives the button "Close" the tag "Conflict:Close".
    const error = this.getValue('lvqCommonErrorPayload');
    if (!error) return undefined;
    const { title, catSiteCatalyst } = error;
    if (catSiteCatalyst) return tagFor(text, catSiteCatalyst);
    return cta(withCountryCode(`MobileApp|Lumora|Wealth|${title}`), [`${title}:${text}`, 'Button', 'Footer']);
  }

  private buttons(group: ButtonGroup) {
    return this.show((error) => getCommonBtns(error, group));
  }

  /** A drawer that is on its way out keeps what it shows. */
  private show<View>(view: (error: ErrorPayload) => View): Observable<View> {
    return this.getSubject('lvqCommonErrorPayload').pipe(
      filter((error) => error !== undefined),
      map(view),
    );
  }

  /** The page closes the drawer by itself, and first. */
  private closeFurtherSheets(error?: ErrorPayload): void {
    // The road's count includes the drawer, which is taken off here: 3 leaves 2 further sheets.
    // Without a count it comes to 0, and no notice is sent.
    const length = (error?.closeEvent?.closeDrawerLength ?? 1) - 1;
    const { CLOSE_BOTTOMSHEET: code, LUMORA } = lumoraNotificationCodes;
    const notice = { ...LUMORA, code, message: 'Close Bottomsheet', extras: { length } };
    // The delay of 0 lets the caller return "closed" before the notice goes out. Sent at once, it
    // would reach the sheets while the drawer is still open.
    if (length > 0) session.scope.after(0, () => this.bus.notify(notice));
  }
}
