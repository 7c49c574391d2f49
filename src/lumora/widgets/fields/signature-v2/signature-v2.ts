import { Component, Input } from '@angular/core';
import { SignaturePad } from '../../../primitives/signature-pad/signature-pad';
import { LumoraWidgetBase } from '../../core/widget-base';

const pen = { minWidth: 1, maxWidth: 3 };

/** A place to sign, or the signature that is there already. It reports each stroke with the whole picture. */
@Component({
  selector: 'lumora-widget-basic-v2-signature',
  imports: [SignaturePad],
  template: `
    @if (signature) {
      <img [src]="signature" [alt]="title" />
    } @else {
      <lumora-uiux-signature-pad
        [class]="hook('pad')"
        [config]="pen"
        [signPadAria]="{ ariaLabel: title }"
        (signatureChanged)="report('valueChanged', undefined, $event)"
      />
    }
  `,
  styles: `
    img {
      display: block;
      box-sizing: border-box;
      width: 100%;
      height: 10rem;
      border: 1px solid var(--line);
      border-radius: var(--radius-m);
      background: var(--paper);
      object-fit: contain;
    }
  `,
})
export class SignatureV2 extends LumoraWidgetBase<'valueChanged'> {
  /** Says whose signature it is. */
  @Input() title?: string;
  /** A picture's data address, which takes the pad's place. */
  @Input() signature?: string;

  protected override readonly hookKey = 'signature';
  protected readonly pen = pen;
}
