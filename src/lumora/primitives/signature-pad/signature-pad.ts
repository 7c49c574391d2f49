/*
 * Takes a signature on a canvas through the signature_pad library, which is imported once the view
 * exists. `load` keeps the library and watches the canvas for its size; until the library is
 * there, `setUp` returns at once and settings only gather in `pen`. Afterwards a new size, config
 * or state runs `setUp` again, which replaces the pad and carries the strokes over. The host hears
 * when a stroke begins, gets the whole picture when it ends, and gets undefined after a clear.
 */
import {
  Component,
  ElementRef,
  EventEmitter,
  inject,
  Input,
  NgZone,
  Output,
  signal,
  ViewChild,
} from '@angular/core';
import type Pad from 'signature_pad';
import { Scope } from '#base/scope';
import { controlWords } from '#core/controls/words';
import { BlockFailure } from '../block-failure/block-failure';
import type { Aria } from '../core/aria';
import type { Changes } from '../core/changes';
import { isBlackListed, type TapLists } from '../core/tap-list';
import { LumoraUiuxBase } from '../core/uiux-base';
import { Icon } from '../icon/icon';
import { type Pen, usableSettings } from './pen';

/** A place to sign with a finger or the mouse. The states "disabled" and "readOnly" lock it. */
@Component({
  selector: 'lumora-uiux-signature-pad',
  imports: [Icon, BlockFailure],
  template: `
    <div class="signature-pad" [class.locked]="isLocked" [hidden]="hasFailed()">
      <canvas
        #canvas
        data-gesture
        role="img"
        [attr.aria-busy]="isReady() ? null : true"
        [attr.aria-label]="aria?.ariaLabel || words().Lbl_Signature"
      ></canvas>
      @if (!isLocked) {
        <button
          type="button"
          class="icon-button"
          [attr.aria-label]="aria?.ClearIconName?.ariaLabel || words().Lbl_Clear"
          (click)="tapClear()"
        >
          <lumora-uiux-v2-image-loader-component
            [src]="clearIcon ?? 'c-delete'"
            [color]="clearIconColor ?? 'tap'"
            [variation]="clearIconSize ?? 'small'"
          />
        </button>
      }
    </div>
    @if (hasFailed()) {
      <lumora-block-failure (retry)="load()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    .signature-pad {
      position: relative;
      overflow: hidden;
      border: 1px solid var(--ink-soft);
      border-radius: var(--radius-m);
      background: var(--paper);
    }

    /* The line to sign on, which is no part of the picture. */
    .signature-pad::after {
      content: '';
      position: absolute;
      inset: auto var(--space-4) var(--space-6);
      border-top: 1px dashed var(--line);
      pointer-events: none;
    }

    .locked {
      border-color: var(--line);
      background: var(--ground);
    }

    canvas {
      display: block;
      width: 100%;
      height: 10rem;
    }

    button {
      position: absolute;
      top: 0;
      right: 0;
    }
  `,
})
export class SignaturePad extends LumoraUiuxBase {
  /** How the pen writes, and on what. */
  @Input() config?: Pen;
  /** The icon of the button that clears it, its colour and its size. */
  @Input() clearIcon?: string;
  @Input() clearIconColor?: string;
  @Input() clearIconSize?: string;
  /** That button's key is "div2". */
  @Input() uiuxWhitelistedClickEvents?: TapLists;
  /** Names the pad, and under `ClearIconName` the button. */
  @Input('signPadAria') override aria?: Aria & { readonly ClearIconName?: Aria };
  @Output() readonly strokeBegan = new EventEmitter<void>();
  /** After each stroke the whole picture, as a PNG's data address; nothing once it is cleared. */
  @Output() readonly signatureChanged = new EventEmitter<string | undefined>();

  @ViewChild('canvas', { static: true }) private canvas!: ElementRef<HTMLCanvasElement>;

  protected readonly words = controlWords();
  protected readonly hasFailed = signal(false);
  /** It takes strokes. */
  protected readonly isReady = signal(false);
  private readonly zone = inject(NgZone);
  private readonly life = new Scope();
  private Library?: typeof Pad;
  private pad?: Pad;
  private pen: Pen = {};

  protected get isLocked(): boolean {
    return this.state === 'disabled' || this.state === 'readOnly';
  }

  /** Settings that are missing or unusable stay as they were. */
  updateConfig(config: Pen | undefined): void {
    // With a `minWidth` of 1 and a `maxWidth` of 3 held, a config with -1 and 5 leaves 1 and 5.
    this.pen = { ...this.pen, ...usableSettings(config) };
    this.setUp();
  }

  /**
   * The event goes out even while there is no pad yet. Clearing also empties the pad's stroke
   * data, so a later `setUp` brings nothing back.
   */
  clear(): void {
    this.pad?.clear();
    this.signatureChanged.emit(undefined);
  }

  /**
   * Only the button heeds the tap list; code that calls `clear` goes past it.
   */
  protected tapClear(): void {
    if (!isBlackListed(this.uiuxWhitelistedClickEvents, 'div2')) this.clear();
  }

  protected load(): void {
    this.hasFailed.set(false);
    this.life.during(import('signature_pad')).then(
      ({ default: Library }) => {
        this.Library = Library;
        // A new observer also reports the size it first finds, and that brings about the first
        // `setUp`.
        const observer = new ResizeObserver(() => this.setUp());
        observer.observe(this.canvas.nativeElement);
        this.life.onEnd(() => observer.disconnect());
      },
      () => this.hasFailed.set(true),
    );
  }

  protected override lvOnChanges(changes: Changes): void {
    // The state matters here too, because a lock is put on or taken off only when `setUp` makes a
    // new pad.
    if (changes['config'] || changes['state']) this.updateConfig(this.config);
  }

  protected override lvAfterViewInit(): void {
    this.load();
  }

  protected override lvOnDestroy(): void {
    this.life.end();
    this.pad?.off();
  }

  /** A canvas forgets its picture with its size, and the library reads some settings only once: all is made anew. */
  private setUp(): void {
    const { Library } = this;
    if (!Library) return;
    const canvas = this.canvas.nativeElement;
    // Must be read before the old pad is dropped. Strokes are kept as points, not pixels, so they
    // can be drawn again on the emptied canvas.
    const strokes = this.pad?.toData() ?? [];
    this.pad?.off();
    // The bitmap counts device pixels: at a ratio of 2, a canvas 300 wide gets 600 columns and
    // stays sharp.
    canvas.width = canvas.offsetWidth * devicePixelRatio;
    canvas.height = canvas.offsetHeight * devicePixelRatio;
    // Has to follow the new size, which resets the context's transform; so the scale does not add
    // up from one run to the next.
    canvas.getContext('2d')?.scale(devicePixelRatio, devicePixelRatio);
    // Outside the zone, pointer moves do not set off change detection. The settings are assigned
    // once more after construction, so that they stand as given whatever the constructor made of
    // them.
    const pad = this.zone.runOutsideAngular(() => Object.assign(new Library(canvas, this.pen), this.pen));
    pad.fromData(strokes);
    // The pad's listeners run outside the zone, so each emit goes back in for the host's view to
    // update.
    pad.addEventListener('beginStroke', () => this.zone.run(() => this.strokeBegan.emit()));
    pad.addEventListener('endStroke', () => this.zone.run(() => this.signatureChanged.emit(pad.toDataURL())));
    // Only the input stops; the strokes drawn above stay visible on a locked pad.
    if (this.isLocked) pad.off();
    this.pad = pad;
    this.isReady.set(true);
  }
}
