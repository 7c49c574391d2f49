import type { Observable } from 'rxjs';
import type { Scope } from '#base/scope';
import type { PreparedWidget } from '../metadata/prepare';
import type { LayoutMetadata } from '../providers/calls';
import type { Instructions } from './binding';
import type { PlacedWidget } from './placed-widget';

/** What a block knows of the page that draws it. A full page, a sheet and a page inside a page each provide one. */
export abstract class PageFrame {
  abstract readonly layoutId: string;
  /** Differs between two showings of one page; the ids of its elements begin with it. */
  abstract readonly uniqueLayoutID: string;
  abstract readonly zIndex: number;
  /** Ends once the page has come to rest. A widget that would start to move declares `blockedByEngine`, and waits. */
  abstract readonly arrival: Scope;
  abstract readonly $metadata$: LayoutMetadata;
  /** What the page around this page hands down to the blocks that inherit. */
  abstract readonly inheritData: Observable<unknown>;
  /** By their blocks. They are still there when the customer comes back to the page. */
  abstract readonly chosenTabs: Map<PreparedWidget, number>;

  /** A widget has been placed, or has new values. Its tooltips and the page's theme are the frame's to show. */
  abstract widgetBound(widget: PlacedWidget, instructions: Instructions, isWhole: boolean): void;
}
