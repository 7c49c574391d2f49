import { Component, inject, Input } from '@angular/core';
import { controls } from '#core/controls/controls';
import { StorageService } from '#core/device/storage-service';

interface Tip {
  /** Under which the phone keeps that it was read. */
  readonly name: string;
  readonly text: string;
}

/** Says how a page works, one thing at a time. What was closed once never shows again on this phone. */
@Component({
  selector: 'reading-tips',
  imports: [controls],
  template: `
    @if (next; as tip) {
      <div class="notice">
        <p [markup]="tip.text | safeMarkup"></p>
        <button type="button" class="icon-button" [attr.aria-label]="closeText" (click)="close(tip)">
          <line-icon name="close" />
        </button>
      </div>
    }
  `,
  styles: `
    :host {
      display: contents;
    }

    .notice {
      display: flex;
      align-items: center;
    }

    p {
      flex: 1;
    }
  `,
})
export class ReadingTips {
  private readonly storage = inject(StorageService);
  @Input({ required: true }) tips!: readonly Tip[];
  @Input({ required: true }) closeText!: string;

  protected get next(): Tip | undefined {
    return this.tips.find(({ name }) => this.storage.getItemLocalStorage(name) !== true);
  }

  protected close({ name }: Tip): void {
    this.storage.setItemLocalStorage(name, true);
  }
}
