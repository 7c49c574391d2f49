/*
 * Draws prepared blocks in their order: a section with its header and groups of items, a repeater,
 * or a single widget after the widgets that a pull reveals. The widgets of sections, the pulled
 * ones and the single ones go through one template, which picks the engine by `frame.isChild` and
 * passes each binding on to `frame.bindings`, by which a page tells when it has settled. The tip
 * goes right after the element whose id is `tipAt`, and `holdsBlock` tells a caller beforehand
 * whether there is such an element.
 */
import { NgTemplateOutlet } from '@angular/common';
import { ChangeDetectionStrategy, Component, inject, Input, type TemplateRef } from '@angular/core';
import type { ItemGroup } from '#core/domains/page';
import { ContentEngine } from '../engine/content-engine';
import type { PreparedBlock, PreparedWidget } from '../metadata/prepare';
import { Frame } from './frame';
import { RepeaterView } from './repeater';

/**
 * Checking `layoutType` in the template narrows a block to this type before `classOf` and `idOf`
 * get it.
 */
type PreparedSection = Extract<PreparedBlock, { readonly layoutType: 'section' }>;

/** Whether the block of this id is among these, also in a section. */
export const holdsBlock = (blocks: readonly PreparedBlock[], id?: string): boolean =>
  id !== undefined &&
  blocks.some((block) => {
    // Settles the matter for all but a section with another id, whose header and items are still
    // to be searched.
    if (block.id === id || block.layoutType !== 'section') return block.id === id;
    // A section may lack a header. That entry has no id, and since `id` is known to be defined
    // here, it can't match by being undefined too.
    return [block.header, ...block.items.flatMap(({ items }) => items)].some((item) => item?.id === id);
  });

/** A run of blocks, top to bottom. */
@Component({
  selector: 'lumora-blocks',
  imports: [ContentEngine, NgTemplateOutlet, RepeaterView],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (block of blocks; track block) {
      @if (block.layoutType === 'section') {
        <div
          class="lv-lo-sec"
          [class]="block.cssClass ?? ''"
          [class.lv-nest-grey-card]="block.displayAs === 'nestedCardView' && !frame.isSheet"
          [id]="frame.layoutId + '--sec--' + block.id"
        >
          @if (block.header; as header) {
            <ng-container *ngTemplateOutlet="content; context: { $implicit: header }" />
            @if (header.id === tipAt) {
              <ng-container *ngTemplateOutlet="tip" />
            }
          }
          @for (group of block.items; track group) {
            <div
              [class]="classOf(group, block)"
              [attr.id]="idOf(group, block)"
              [attr.tabindex]="group.layoutType === 'scroller-x-view' ? 0 : null"
            >
              @for (item of group.items; track item) {
                <ng-container *ngTemplateOutlet="content; context: { $implicit: item }" />
                @if (item.id === tipAt) {
                  <ng-container *ngTemplateOutlet="tip" />
                }
              }
            </div>
          }
        </div>
      } @else if (block.layoutType === 'repeater-layout') {
        <div [id]="frame.layoutId + '--repeater-layout--' + block.id" [class]="block.cssClass ?? ''">
          @if (frame.isChild) {
            <lumora-layout-repeater-child [widget]="block" />
          } @else {
            <lumora-layout-repeater [widget]="block" />
          }
        </div>
      } @else {
        @if (block.pullToShowWidgets.length > 0) {
          <div class="pull" [class]="frame.isPulled() ? 'lumora-pc-opened' : 'lumora-pc-closed'">
            <div>
              @for (item of block.pullToShowWidgets; track item) {
                <ng-container *ngTemplateOutlet="content; context: { $implicit: item }" />
              }
            </div>
          </div>
        }
        <ng-container *ngTemplateOutlet="content; context: { $implicit: block }" />
      }
      @if (block.id === tipAt) {
        <ng-container *ngTemplateOutlet="tip" />
      }
    }

    <ng-template #content let-widget>
      @if (frame.isChild) {
        <lumora-widget-content-engine-child [config]="widget" (componentDataBinded)="frame.bindings.next()" />
      } @else {
        <lumora-widget-content-engine [config]="widget" (componentDataBinded)="frame.bindings.next()" />
      }
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }

    .lv-lo-sec {
      margin-block: var(--space-3);
    }

    .lv-lo-card,
    .lv-lo-acrd-card,
    .lv-nest-grey-card {
      margin: 0 var(--space-4) var(--space-3);
      border-radius: var(--radius-m);
      background: var(--paper);
      box-shadow: var(--shadow-card);
    }

    /* On a card already. */
    .lv-lo-card .lv-lo-card {
      margin: 0;
      border-radius: 0;
      box-shadow: none;
    }

    .lv-nest-grey-card {
      padding-block: var(--space-1);
      background: var(--neutral-soft);
      box-shadow: none;
    }

    .pull {
      display: grid;
      grid-template-rows: 0fr;
      transition: grid-template-rows var(--calm) var(--ease);
    }

    /* A keyboard can't pull. */
    .pull:is(.lumora-pc-opened, :focus-within) {
      grid-template-rows: 1fr;
    }

    .pull > div {
      overflow: hidden;
    }
  `,
})
export class Blocks {
  /**
   * The frame that has these blocks in its template, not a new one: a page provides itself as
   * `Frame`.
   */
  protected readonly frame = inject(Frame);

  /**
   * Tracked by identity: a block that is the same object in a new array keeps its elements, while
   * an equal copy is drawn anew.
   */
  @Input({ required: true }) blocks: readonly PreparedBlock[] = [];
  /** Stands behind the block of the id `tipAt`. */
  @Input() tip: TemplateRef<unknown> | null = null;
  /**
   * Compared with blocks, section headers and section items, but not with `pullToShowWidgets`.
   * `holdsBlock` looks in the same places, so a change to one needs the other.
   */
  @Input() tipAt?: string;

  /**
   * A plain group and a scroller take their own class, other groups that of the section around
   * them.
   */
  protected classOf(
    { layoutType, cssClass = '' }: ItemGroup<PreparedWidget>,
    around: PreparedSection,
  ): string {
    if (!layoutType) return cssClass;
    if (layoutType === 'scroller-x-view') return `lumora-scroller ${cssClass}`;
    // A group of type "card" in a section of class "wide" gets "lv-lo-card wide".
    return `lv-lo-${layoutType} ${around.cssClass ?? ''}`;
  }

  /** Style sheets of the domains and tests go by these. */
  protected idOf({ layoutType, id }: ItemGroup<PreparedWidget>, around: PreparedSection): string | null {
    const { layoutId, uniqueLayoutID, isSheet } = this.frame;
    // Null leaves the attribute out, where an empty string would still write one.
    if (!layoutType) return null;
    if (layoutType === 'scroller-x-view') return `${layoutId}--${id}--scroller-x`;
    // Only a card on a sheet goes by the bare page id. Elsewhere the frame's number is in the
    // name, so two frames of one page don't share it: with page "pay", number 4, section "s1" and
    // card "c2" it is "pay-4--s1--card--c2", on a sheet "pay--s1--card--c2".
    const page = isSheet && layoutType === 'card' ? layoutId : uniqueLayoutID;
    return `${page}--${around.id}--${layoutType}--${id}`;
  }
}
