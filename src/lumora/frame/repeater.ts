/*
 * Turns the list behind a widget's option into one nested page per entry and hands each page its
 * entry. `entries` holds either the list or the state shown in its place. Lists may keep arriving
 * until the component is destroyed, and each replaces the one before. A retry goes through
 * `ngOnInit` again.
 */
import {
  ChangeDetectionStrategy,
  Component,
  inject,
  Input,
  type OnDestroy,
  type OnInit,
  signal,
} from '@angular/core';
import { defaultIfEmpty, type Subscription } from 'rxjs';
import type { Repeater } from '#core/domains/page';
import { UnknownName } from '#core/domains/registry';
import { BlockFailure } from '../primitives/block-failure/block-failure';
import { BlockSource } from '../engine/block-source';
import { Failures } from '../engine/failures';
import { NestedPage } from '../engine/nested-page';
import { BlockShimmer } from '../engine/shimmer';
import type { RepeaterEntry } from '../engine/views';
import { Frame } from './frame';

/** Draws a page for each entry of a list. An entry whose `layout` has none is left out. */
@Component({
  selector: 'lumora-layout-repeater, lumora-layout-repeater-child',
  imports: [BlockFailure, BlockShimmer, NestedPage],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @let content = entries();
    @if (content === 'waiting') {
      <lv-core-shimmer />
    } @else if (content === 'failed') {
      <lumora-block-failure (retry)="ngOnInit()" />
    } @else {
      @for (entry of content; track entry.id) {
        @if (widget.layoutIdMap[entry.layout]; as page) {
          <ng-container [nestedPage]="page" [groupLayoutId]="entry.id" [handsDown]="entry" />
        }
      }
    }
  `,
  styles: ':host { display: block; }',
})
export class RepeaterView implements OnInit, OnDestroy {
  private readonly frame = inject(Frame);
  private readonly source = inject(BlockSource);
  private readonly failures = inject(Failures);
  private following?: Subscription;

  @Input({ required: true }) widget!: Repeater;

  /**
   * An entry's id is both the key by which its page is tracked and the page's group layout id, so
   * ids within one list have to differ.
   */
  protected readonly entries = signal<readonly RepeaterEntry[] | 'waiting' | 'failed'>('waiting');

  ngOnInit(): void {
    this.entries.set('waiting');
    // Overwriting the subscription on a retry loses nothing: the retry is offered only after an
    // error, and that has already ended the earlier one.
    this.following = this.source
      .valuesOf(this.widget.option, this.frame)
      .pipe(defaultIfEmpty([]))
      .subscribe({
        // For `fdm-redux`, undefined keeps the shimmer up. For other types it counts as an empty
        // list, as does any value that is not an array.
        next: (list) => {
          // The store may get it yet.
          if (list === undefined && this.widget.option.type === 'fdm-redux') this.entries.set('waiting');
          else this.show(Array.isArray(list) ? (list as RepeaterEntry[]) : []);
        },
        error: (error: unknown) => {
          this.failures.log(`CE:FDM-Binding:${this.frame.layoutId}--${this.widget.id}`, error);
          // An unknown name draws nothing, without a retry; other errors show the failure block.
          // Both are logged.
          this.show(error instanceof UnknownName ? [] : 'failed');
        },
      });
  }

  ngOnDestroy(): void {
    this.following?.unsubscribe();
  }

  private show(content: readonly RepeaterEntry[] | 'failed'): void {
    this.entries.set(content);
    // Comes after the signal is set, so that whoever listens finds the new state.
    this.frame.bindings.next();
  }
}
