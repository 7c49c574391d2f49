/*
 * Turns the stream of toasts into signal lists, one for each screen edge and one for texts that
 * screen readers speak, and draws them. A toast enters its lists as it arrives, and a scope for
 * each entry takes it out again. The host only reads the lists, and measures the footer after
 * rendering to keep the lower toasts clear of it.
 */
import {
  afterEveryRender,
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  inject,
  Injectable,
  signal,
} from '@angular/core';
import { session } from '#base/session';
import { Lasts } from '#core/session/lasts';
import { Toast as ToastControl } from '../primitives/toast/toast';
import { LumoraService, type Toast } from '../stores/lumora-service';

/** The toasts that show. Each goes when its time is up, or with the session. */
@Injectable({ providedIn: 'root' })
export class Toasts {
  /**
   * New toasts go to the end, and the template takes the last one's `offset` for the whole edge.
   * When that toast goes, the one before it decides again.
   */
  @Lasts('page') readonly top = signal<readonly Toast[]>([]);
  @Lasts('page') readonly bottom = signal<readonly Toast[]>([]);
  @Lasts('page') readonly spoken = signal<readonly Toast[]>([]);

  constructor() {
    inject(LumoraService).toasts.subscribe((toast) => this.addToastItem(toast));
  }

  private addToastItem(toast: Toast): void {
    // Each list has its own time: with `duration` 3000 and `srDuration` 5000 the toast goes after
    // three seconds, its spoken text after five. The filter compares objects, so two toasts with
    // equal text go separately.
    const keep = (list: Toasts['top'], milliseconds: number) => {
      const stay = session.scope.child();
      list.update((toasts) => [...toasts, toast]);
      stay.onEnd(() => list.update((toasts) => toasts.filter((other) => other !== toast)));
      stay.after(milliseconds, () => stay.end());
    };
    keep(toast.pos === 'top' ? this.top : this.bottom, toast.duration);
    // The template hides a toast with a `srMessage` from screen readers, which read this entry
    // instead.
    if (toast.srMessage) keep(this.spoken, toast.srDuration ?? toast.duration);
  }
}

/** Draws them. It has to stand in the top layer: nothing outside an open dialog is seen over it, or heard. */
@Component({
  selector: 'lumora-toast-host',
  imports: [ToastControl],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (edge of [toasts.top(), toasts.bottom()]; track $index) {
      <div [class]="$first ? 'top' : 'bottom'" [style.--offset.px]="edge.at(-1)?.offset">
        @for (toast of edge; track toast) {
          <lumora-uiux-v2-toast
            [attr.data-col]="toast.col"
            [attr.aria-hidden]="toast.srMessage ? true : null"
            [content]="toast.message"
            [variation]="toast.variation"
            [toastAria]="{ role: 'none' }"
          />
        }
      </div>
    }
    @for (toast of toasts.spoken(); track toast) {
      <p class="visually-hidden" role="alert">{{ toast.srMessage }}</p>
    }
  `,
  styles: `
    div {
      position: fixed;
      z-index: 20;
      inset-inline: 0;
      display: grid;
      gap: var(--space-2);
      max-width: var(--column);
      margin-inline: auto;
      padding-inline: var(--space-4);
      pointer-events: none;
    }

    .top {
      top: var(--offset, max(var(--space-4), env(safe-area-inset-top)));
    }

    .bottom {
      bottom: calc(
        var(--keyboard, 0px) +
          var(--offset, max(var(--footer, 0px) + var(--space-3), env(safe-area-inset-bottom)))
      );
    }

    [data-col='right'] {
      justify-self: end;
    }

    [data-col='center'] {
      justify-self: center;
    }
  `,
})
export class ToastHost {
  protected readonly toasts = inject(Toasts);

  constructor() {
    const { style } = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // No toast covers the top page's way on.
    afterEveryRender(() => {
      if (this.toasts.bottom().length === 0) return;
      // The last footer in document order counts. If it is 64 pixels high and there is no
      // `offset`, toasts keep at least 64px plus `--space-3` from the edge.
      const footer = [...document.querySelectorAll('.lv-footer')].at(-1);
      style.setProperty('--footer', `${footer?.clientHeight ?? 0}px`);
    });
  }
}
