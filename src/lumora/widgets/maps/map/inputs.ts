import { Directive, Input } from '@angular/core';
import type { Marker } from '#base/maps/map';
import type { EventType } from '../../core/event-types';
import { LumoraWidgetBase } from '../../core/widget-base';

/** A widget that has a map. */
@Directive()
export abstract class MapInputs<Type extends EventType = never> extends LumoraWidgetBase<
  Type | 'mapClicked' | 'markerClicked'
> {
  /** The middle of the map; without one, its first marker. */
  @Input() lat?: number | string;
  @Input() lng?: number | string;
  /** Without one, the view is fitted to the markers. */
  @Input() zoom?: number;
  /** The places to mark. */
  @Input() markers?: readonly Marker[];
  /** Further classes of the map. */
  @Input() mapCssClass?: string;

  protected get hasPlace(): boolean {
    return (this.has('lat') && this.has('lng')) || this.has('markers');
  }
}
