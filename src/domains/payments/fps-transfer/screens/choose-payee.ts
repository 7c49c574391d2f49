/*
 * Finds the payee of a transfer and starts the choices for him. One search text filters the saved
 * payees and the phone's contacts, and is itself read as a possible new number or address. A saved
 * payee is taken as he is, whereas a contact or a typed proxy is first looked up at the bank. Both
 * ways end in the same method, which resets the road's choices for this payee and opens the page
 * for the amount. Until the transfer details are loaded, nobody can be chosen.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { catchError, map, type Observable, of, type Subscription, switchMap, throwError } from 'rxjs';
import { holdsWords } from '#base/text';
import { WayBack } from '#core/app/way-back';
import { BridgeService } from '#core/bridge/bridge-service';
import type { CallFailure } from '#core/calls/failure';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { AnimationService } from '#core/routing/animation-service';
import { FailureBox } from '../parts/failure-box';
import { TransferPage } from '../parts/transfer-page';
import {
  type Contact,
  contactsIn,
  holdsNumber,
  isSame,
  listedKindOf,
  proxiesIn,
  type Proxy,
  shownNumber,
} from '../proxies';
import { fpsTransferRoad, payTo, steps } from '../road';
import { loadTexts, type Texts } from '../texts';
import { FpsTransferService } from '../fps-transfer-service';
import type { Payee, TransferDetails } from '../transfers';

/** Contacts that are drawn at a time: some phones know thousands. */
const pageLength = 20;

/** Whom the customer pays: somebody he has saved, somebody his phone knows, or whose number he types. */
@Component({
  selector: 'choose-payee',
  imports: [AsyncPipe, controls, FailureBox, TransferPage],
  template: `
    @if (texts$ | async; as texts) {
      <transfer-page [title]="texts.Hdr_FPS_Contacts_100" (back)="wayBack.leave()">
        <main class="page-body">
          <zorv-switch
            [toggleSwitchLabel]="texts.Lbl_Angbao"
            [toggleState]="state.isAngbao"
            (toggleOutPut)="state.isAngbao = $event.switchState"
          />
          <zorv-textbox
            [labelText]="texts.Txt_FPS_Contacts_100_SearchOn"
            [value]="searchKeyword"
            (onChangeEmitter)="search($event)"
          />
          <small>{{ texts.Txt_FPS_Contacts_100_SearchOn1 }}</small>
          <failure-box [why]="failure" />
          @if (details.value; as known) {
            @if (known.sourceAccounts.length) {
              @if (isNumber) {
                <zorv-custom-select
                  [desc]="texts.Lbl_CountryCode"
                  [options]="texts.countryCodes"
                  [chosen]="countryCode"
                  (newValue)="countryCode = $event"
                />
              }
              @if (newProxies.length) {
                <card-section [title]="texts.Lbl_New">
                  @for (proxy of newProxies; track proxy.regType) {
                    <button type="button" list-row [spinnerBtn]="isBusyWith(proxy)" (click)="choose(proxy)">
                      {{ shownNumber(proxy) }}
                      <small>{{ kind(proxy, texts) }}</small>
                    </button>
                  }
                </card-section>
              }
              <card-section [title]="texts.Lbl_Payees">
                @for (payee of payees; track payee.regType + payee.regNo) {
                  <button type="button" list-row (click)="pay(payee, false)">
                    {{ payee.accountName }}
                    @if (payee.isSuspicious) {
                      <em>{{ texts.Txt_FPS_Contacts_100_FraudLabel }}</em>
                    }
                    <small>{{ kind(payee, texts) }} {{ shownNumber(payee) }}</small>
                  </button>
                } @empty {
                  <p>{{ whyNone(known, texts) }}</p>
                }
              </card-section>
              @if (contacts.value; as all) {
                <card-section [title]="texts.Lbl_Contacts">
                  @for (contact of found.slice(0, shown); track contact) {
                    <button
                      type="button"
                      list-row
                      [spinnerBtn]="isBusyWith(contact.proxy)"
                      (click)="choose(contact.proxy)"
                    >
                      {{ contact.name }}
                      <small>{{ shownNumber(contact.proxy) }}</small>
                    </button>
                  } @empty {
                    <p>{{ all.length ? texts.Txt_NoContacts : texts.Txt_NoContactsYet }}</p>
                  }
                  @if (found.length > shown) {
                    <button type="button" class="link shows-more" (click)="showMore()">
                      {{ texts.Btn_More }}
                    </button>
                  }
                </card-section>
              }
            } @else {
              <notice-box [text]="texts.Txt_NoSource" />
            }
          } @else {
            <loading-state [of]="details" [failure]="isDown ? texts.Err_Down : texts.Err_Load" />
          }
        </main>
      </transfer-page>
    }
  `,
  styles: `
    .page-body > small {
      margin-top: calc(-1 * var(--space-2));
    }

    card-section p {
      padding: var(--space-3) 0;
      color: var(--ink-soft);
    }

    em {
      white-space: nowrap;
      padding: 0 var(--space-2);
      border-radius: var(--radius-s);
      background: var(--warn-soft);
      color: var(--warn);
      font-size: var(--text-s);
      font-style: normal;
    }
  `,
})
export class FpsContacts100Component {
  private readonly fps = inject(FpsTransferService);
  private readonly animation = inject(AnimationService);
  private readonly bridge = inject(BridgeService);
  private readonly destroyRef = inject(DestroyRef);
  readonly wayBack = inject(WayBack);

  readonly texts$ = loadTexts('fpsContact100');
  readonly shownNumber = shownNumber;
  readonly kind = listedKindOf;
  readonly state = fpsTransferRoad.state;
  readonly details = new Loading(() => this.getDetails());
  /** Who doesn't let the app see them has none. */
  readonly contacts = new Loading(() =>
    this.bridge.getContacts().pipe(
      map(contactsIn),
      catchError(() => of([])),
    ),
  );

  /** Nobody can be paid by FPS at present. */
  isDown = false;
  searchKeyword = '';
  /**
   * The choice the list of countries starts with. It is used to read the search text as a proxy,
   * and can be changed once that text looks like a number.
   */
  countryCode = '852';
  shown = pageLength;
  failure?: CallFailure;
  /**
   * The number and kind of the proxy being looked up, joined as one key, or empty if there is
   * none. It decides which row shows the spinner.
   */
  busyWith = '';
  private asking?: Subscription;

  /**
   * Asks whether the service is up before asking for details. The flag is set before the error is
   * thrown, because the template chooses between its two failure texts by it, and it is cleared
   * first so that a new attempt doesn't keep the old reason.
   */
  private getDetails(): Observable<TransferDetails> {
    this.isDown = false;
    return this.fps.isUp().pipe(
      switchMap((isUp) => {
        this.isDown = !isUp;
        return isUp ? this.fps.getDetails() : throwError(() => new Error('FPS is down'));
      }),
    );
  }

  /**
   * Tells three cases apart: no list at all, a list in which the search finds nobody, and a list
   * that is empty.
   */
  whyNone({ payeeAccounts }: TransferDetails, texts: Texts['fpsContact100']): string {
    if (!payeeAccounts) return texts.Txt_NotListed;
    return payeeAccounts.length > 0 ? texts.Txt_NoPayees : texts.Txt_NoPayeesYet;
  }

  /** It may be a mobile number, of which the country is still to be known. */
  get isNumber(): boolean {
    // A digit, then at least five more digits, spaces, brackets or hyphens up to the end. "9123
    // 4567" passes, "91234" is too short, and a leading plus sign doesn't pass.
    return /^\s*\d[\d\s()-]{5,}$/.test(this.searchKeyword);
  }

  /**
   * What the search text could stand for, without those already saved, who appear in their own
   * section. The template tracks these rows by kind alone, so two of the same kind would clash.
   */
  get newProxies(): readonly Proxy[] {
    return proxiesIn(this.searchKeyword, this.countryCode).filter((proxy) => !this.isSaved(proxy));
  }

  get payees(): readonly Payee[] {
    return (this.details.value?.payeeAccounts ?? []).filter((payee) =>
      this.isMeant(payee.accountName, shownNumber(payee)),
    );
  }

  /**
   * All matches, of which the template draws the first few. Their full number decides whether the
   * button for more appears.
   */
  get found(): readonly Contact[] {
    return (this.contacts.value ?? []).filter(({ name, proxy }) => this.isMeant(name, shownNumber(proxy)));
  }

  /**
   * One of the two tests is enough. The first searches name and number as one text, the second
   * compares the number alone.
   */
  private isMeant(name: string, number: string): boolean {
    return holdsWords(`${name} ${number}`, this.searchKeyword) || holdsNumber(number, this.searchKeyword);
  }

  search(text: string): void {
    this.searchKeyword = text;
    // A new search starts again with a short list, and a failure from an earlier lookup no longer
    // belongs to what is shown.
    this.shown = pageLength;
    this.failure = undefined;
  }

  showMore(): void {
    // 20 become 40, then 60, until the next search.
    this.shown += pageLength;
  }

  isBusyWith({ regNo, regType }: Proxy): boolean {
    return this.busyWith === regNo + regType;
  }

  /** Only the bank knows who gets money by it. Whoever was tapped last counts. */
  choose(proxy: Proxy): void {
    // Without this, a slow answer for an earlier tap could still open the next page with the wrong
    // payee.
    this.asking?.unsubscribe();
    this.failure = undefined;
    this.busyWith = proxy.regNo + proxy.regType;
    this.asking = this.fps
      .findPayee(proxy)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        // Judged by the payee in the answer rather than by the row that was tapped, so that a
        // contact who is also a saved payee isn't treated as a stranger.
        next: (payee) => this.pay(payee, !this.isSaved(payee)),
        error: (failure: CallFailure) => {
          // Stops the spinner in the row. After a success it may stay, since the page is left.
          this.busyWith = '';
          this.failure = failure;
        },
      });
  }

  /**
   * False also while there is no list to compare with, which makes the payee count as not saved.
   */
  private isSaved(proxy: Proxy): boolean {
    return (this.details.value?.payeeAccounts ?? []).some((saved) => isSame(saved, proxy));
  }

  pay(payee: Payee, isAdhoc: boolean): void {
    if (!this.details.value) return;
    // A saved payee may be tapped while another is still being looked up. That answer must not
    // replace him later.
    this.asking?.unsubscribe();
    // Comes before the change of page, because the page for the amount reads the payee and the
    // currencies from the state as soon as it is created. The choice of a red envelope made here
    // survives, as it isn't among the choices that are reset.
    payTo(payee, isAdhoc, this.details.value);
    this.animation.routingService('forward', '', steps.chooseAmount);
  }
}
