import { afterNextRender, Component, ElementRef, EventEmitter, inject, Input, Output } from '@angular/core';
import { Button } from './button';
import { CommonSuperscript } from './filters';
import { ShowMarkup } from './markup';
import { TickMark } from './tick-mark';

export type TaskState = 'busy' | 'success' | 'error';

/** Something goes on that the customer can't stop, and then how it has ended. */
@Component({
  selector: 'task-progress',
  imports: [Button, CommonSuperscript, ShowMarkup, TickMark],
  template: `
    @let text = texts[state] ?? '';
    @if (state === 'busy') {
      <span class="spinner"></span>
    } @else if (state === 'success') {
      <zorv-tickmark />
    }
    <div role="status" [attr.aria-label]="text">
      <h2 [markup]="text | zorvCommonSuperscript"></h2>
    </div>
    @if (state !== 'busy') {
      <zorv-button [text]="state === 'success' ? doneText : closeText" (onTapEmitter)="close.emit()" />
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-5);
      padding-top: var(--space-4);
      text-align: center;
    }

    .spinner {
      width: 3.5rem;
      height: 3.5rem;
      margin: 0.75rem auto;
      border-width: 4px;
      color: var(--action);
    }
  `,
})
export class TaskProgress {
  @Input() state: TaskState = 'busy';
  /** They may hold markup. */
  @Input({ required: true }) texts!: Readonly<Partial<Record<TaskState, string>>>;
  /** On the button that leads on from the end. */
  @Input() doneText = '';
  @Input() closeText = '';
  @Output() readonly close = new EventEmitter<void>();

  constructor() {
    const element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // What has begun the task is gone, and the focus with it.
    afterNextRender(() => {
      if (document.activeElement === document.body) element.closest('dialog')?.focus();
    });
  }
}
