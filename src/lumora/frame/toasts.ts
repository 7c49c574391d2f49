import {
  ChangeDetectionStrategy,
  Component,
  inject,
  Injectable,
  Input,
  signal,
  type WritableSignal,
} from '@angular/core';
import { session } from '#base/session';
import { Lasts } from '#core/session/lasts';
import { Toast as ToastControl } from '../primitives/toast/toast';
import type { Layer } from '../stack/layer';
import { LayoutStack } from '../stack/layout-stack';
import { LumoraService, type Toast } from '../stores/lumora-service';

type Edge = 'top' | 'bottom';

interface Placed extends Toast {
  /** All that lay open when it came, bottom first. */
  readonly layers: readonly Layer[];
}

/** The toasts that show. Each goes when its time is up, or with the session. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  private readonly stack = inject(LayoutStack);
  @Lasts('page') private readonly shown = signal<readonly Placed[]>([]);
  @Lasts('page') readonly spoken = signal<readonly Toast[]>([]);

  constructor() {
    inject(LumoraService).toasts.subscribe((toast) => this.addToastItem(toast));
  }

  /** Each stays with the layer that was on top when it came, or what is left below it; without any, with no layer. */
  at(edge: Edge, layer?: Layer): readonly Toast[] {
    const layers = this.stack.layers();
    return this.shown().filter(({ pos, layers: known }) => {
      const own = known.findLast((one) => layers.includes(one)) ?? layers[0];
      return own === layer && (pos === 'top' ? 'top' : 'bottom') === edge;
    });
  }

  private addToastItem(toast: Toast): void {
    keep(this.shown, { ...toast, layers: this.stack.layers() }, toast.duration);
    if (toast.srMessage) keep(this.spoken, toast, toast.srDuration ?? toast.duration);
  }
}

/** A toast takes the place of one with equal words, as after a switch was turned to and fro. */
function keep<One extends Toast>(list: WritableSignal<readonly One[]>, toast: One, milliseconds: number) {
  const stay = session.scope.child();
  list.update((toasts) => [...toasts.filter(({ message }) => message !== toast.message), toast]);
  stay.onEnd(() => list.update((toasts) => toasts.filter((other) => other !== toast)));
  stay.after(milliseconds, () => stay.end());
}

/** Those at one edge of a page. They take room of their own there, and so cover nothing that is to be tapped. */
@Component({
  selector: 'lumora-toasts',
  imports: [ToastControl],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (toast of toasts.at(edge, layer); track toast) {
      <lumora-uiux-v2-toast
        [attr.data-col]="toast.col"
        [style.margin-block.px]="toast.offset"
        [attr.aria-hidden]="toast.srMessage ? true : null"
        [content]="toast.message"
        [variation]="toast.variation"
        [toastAria]="{ role: 'none' }"
      />
    }
  `,
  styles: `
    :host {
      display: grid;
    }

    lumora-uiux-v2-toast {
      margin: var(--space-2) var(--space-4);
    }

    [data-col='right'] {
      justify-self: end;
    }

    [data-col='center'] {
      justify-self: center;
    }
  `,
})
export class ToastList {
  protected readonly toasts = inject(Toasts);

  @Input({ required: true }) edge!: Edge;
  @Input() layer?: Layer;
}
