/*
 * Opens a sheet with the day's notices, unless this customer has read them. The setter `day` first
 * asks the storage, then waits for the texts, since only they tell whether a code has words to
 * show. Closing the sheet notes the reading for the same customer and day for which the setter
 * asked.
 */
import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, inject, Input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { take } from 'rxjs';
import { lookUp } from '#base/words';
import { controls } from '#core/controls/controls';
import { StorageService } from '#core/device/storage-service';
import { AppStore } from '#core/stores/app-store';
import type { BondDealing } from '../../shared/bond-records';
import { hasReadNotices, noteNoticesRead } from '../notices';
import { bondTags } from '../tags';
import { loadTexts, type Texts } from '../texts';

/** What the dealers want investors to know today, until he has read it. */
@Component({
  selector: 'day-notices',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-bottomsheet [status]="isWarned" [showCrossIcon]="false" (resetContent)="closeNotices()">
        <h2>{{ texts.Hdr_Notices }}</h2>
        @for (notice of noticesIn(texts); track notice) {
          <p>{{ notice }}</p>
        }
        <zorv-button [text]="texts.Btn_Notices" (onTapEmitter)="closeNotices()" />
      </zorv-bottomsheet>
    }
  `,
})
export class DayNotices {
  private readonly storage = inject(StorageService);
  /**
   * Undefined without a profile. Asking and noting then both make the mark without an id, so they
   * still agree.
   */
  private readonly userId = inject(AppStore).getCustomerProfile()?.activeUserId;
  private readonly tags = bondTags();
  /**
   * The setter runs outside the injection context, so `takeUntilDestroyed` has to be handed this.
   */
  private readonly destroyed = inject(DestroyRef);
  /**
   * Kept for `noticesIn` and `closeNotices`, which run after the setter.
   */
  private dealing?: BondDealing;
  protected readonly texts$ = loadTexts('eBondsBondsCategories_100');
  protected isWarned = false;

  @Input({ required: true }) set day(dealing: BondDealing | undefined) {
    this.dealing = dealing;
    if (!dealing || hasReadNotices(this.storage, this.userId, dealing.day)) return;
    // One set of texts is enough: another would open the sheet again after it was closed.
    this.texts$.pipe(take(1), takeUntilDestroyed(this.destroyed)).subscribe((texts) => {
      // Where no code has words, no sheet opens, nothing is reported and nothing is noted as read.
      this.isWarned = this.noticesIn(texts).length > 0;
      if (this.isWarned) this.tags.open('notices');
    });
  }

  /** One for which the market has no words says nothing. */
  protected noticesIn({ Notices }: Texts['eBondsBondsCategories_100']): readonly string[] {
    // The empty text for an unknown code becomes an empty list, which `flatMap` drops: of two
    // codes with words for one, one notice is left.
    return (this.dealing?.notices ?? []).flatMap((code) => lookUp(Notices, code, '') || []);
  }

  protected closeNotices(): void {
    this.isWarned = false;
    // Takes the day of the notices, not the clock's: a sheet closed after midnight leaves the new
    // day's notices unread.
    noteNoticesRead(this.storage, this.userId, this.dealing?.day);
  }
}
