/*
 * Shows one card as a QR code or as a barcode, whichever tab is active. The card comes from the
 * road, where the choice before this screen has put it. Each code has a loading state of its own,
 * and the template shows either its picture or its progress and failure. A change of tab swaps the
 * picture with its words and reports the tab to the analytics.
 */
import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { fillInName } from '#base/text';
import { AnalyticsEngine } from '#core/analytics/analytics-engine';
import { WayBack } from '#core/app/way-back';
import { controls } from '#core/controls/controls';
import { Loading } from '#core/controls/loading';
import { paymentOrigin } from '../../shared/origin';
import { BarAndORCodeService } from '../bar-and-qr-codes';
import { codeRoad } from '../road';
import { barcodeGenerator, notShown, qrcodeGenerator, shown } from '../tags';
import { loadTexts } from '../texts';

/** The card's codes, for the till. */
@Component({
  selector: 'show-code',
  imports: [AsyncPipe, controls],
  template: `
    @if (texts$ | async; as texts) {
      <zorv-page>
        <page-header [title]="texts.Hdr_Code" />
        <main class="page-body">
          <zorv-button-toggle
            [attr.aria-label]="texts.Lbl_Tabs"
            [buttonList]="[
              { id: 'tabOne', label: texts.Tab_QRCode, selected: activeTab === 'tabOne' },
              { id: 'tabTwo', label: texts.Tab_Barcode, selected: activeTab === 'tabTwo' },
            ]"
            (selectedOptionBtn)="$event.id === 'tabOne' ? onTabOne() : onTabTwo()"
          />
          @let isQR = activeTab === 'tabOne';
          @let code = isQR ? qrCode : barcode;
          <section class="card">
            <h2>{{ card?.cardName }} {{ card?.displayCardNumber }}</h2>
            @if (code.value) {
              <img
                [class.square]="isQR"
                [src]="code.value"
                [alt]="fillInName(isQR ? texts.Txt_QRCode : texts.Txt_Barcode, { card: card?.cardName })"
              />
              <p>{{ texts.Txt_How }}</p>
            } @else {
              <loading-state
                [of]="code"
                [failure]="
                  isQR ? texts.Err_ScanAndPayQRcode_UnableToLoad : texts.Err_ScanAndPayBarcode_UnableToLoad
                "
                [retry]="
                  isQR
                    ? texts.Err_ScanAndPayQRcode_UnableToLoadRetry
                    : texts.Err_ScanAndPayBarcode_UnableToLoadRetry
                "
              />
            }
          </section>
          @if (isQR && code.value) {
            <small>{{ texts.Txt_QRCodeDisclaimer }}</small>
          }
        </main>
        <div class="page-actions">
          <zorv-button [text]="texts.Btn_Done" (onTapEmitter)="onDone()" />
        </div>
      </zorv-page>
    }
  `,
  styles: `
    section {
      display: grid;
      gap: var(--space-4);
      padding: var(--space-5) var(--space-4);
      text-align: center;
    }

    /* Scanners want whole pixels. */
    img {
      width: 100%;
      margin: 0 auto;
      image-rendering: pixelated;
    }

    .square {
      max-width: 15rem;
    }

    small {
      text-align: center;
    }
  `,
})
export class CodeGenerator700 {
  private readonly codes = inject(BarAndORCodeService);
  private readonly analytics = inject(AnalyticsEngine);
  private readonly wayBack = inject(WayBack);
  private readonly origin = paymentOrigin();

  readonly texts$ = loadTexts('CodeGenerator_700');
  /**
   * Templates reach only members of their class, so the imported function is passed on here for
   * the text that describes the picture.
   */
  readonly fillInName = fillInName;
  /**
   * Read once, when the screen is made. Both codes and the heading go by this card.
   */
  readonly card = codeRoad.state.card;
  /**
   * Each of the two asks the bank for the card's reference by itself and then has the phone draw
   * it, so one can fail while the other is shown.
   */
  readonly qrCode = new Loading(() => this.codes.qrCode(this.card?.cardId ?? ''));
  readonly barcode = new Loading(() => this.codes.barcode(this.card?.cardId ?? ''));
  /**
   * The ids are those of the buttons in the template, which sends every id other than 'tabOne' to
   * the second tab.
   */
  activeTab: 'tabOne' | 'tabTwo' = 'tabOne';

  onTabOne(): void {
    // Picks the code, the shape of the picture and the texts for failure and retry, as the
    // template derives them all from this field.
    this.activeTab = 'tabOne';
    this.tell(qrcodeGenerator);
  }

  onTabTwo(): void {
    this.activeTab = 'tabTwo';
    this.tell(barcodeGenerator);
  }

  /**
   * Both tags have the same shape, so the type of one serves for the two.
   */
  private tell(tab: typeof qrcodeGenerator): void {
    this.analytics.openPage(tab, this.qrCode.hasFailed ? notShown : shown);
  }

  onDone(): void {
    this.wayBack.leave(this.origin);
  }
}
