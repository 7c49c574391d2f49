/*
 * Draws a map once there is a place to show, and sends each tap on it or on a marker two ways:
 * through an output to a widget around it, and through `report` as an event of its own. The
 * inputs, and the test for a place, come from `MapInputs`.
 */
import { Component, EventEmitter, Input, Output } from '@angular/core';
import type { Marker, Position } from '#base/maps/map';
import { AriaAttributes } from '../../../primitives/core/aria';
import { MapView } from '../../../primitives/map/map';
import { MapInputs } from './inputs';

/** A map with markers, in both generations. */
@Component({
  selector: 'lumora-widget-basic-v2-map, lumora-widget-basic-app-map',
  imports: [AriaAttributes, MapView],
  template: `
    @if (hasPlace) {
      <lv-googlemaps
        class="lvq-attr-app-map"
        [class]="mapCssClass"
        [latitude]="lat"
        [longitude]="lng"
        [markers]="markers"
        [zoom]="zoom"
        [streetViewControl]="streetViewControl"
        [lumoraAria]="a11yAria"
        (mapClick)="mapClicked($event)"
        (markerClick)="mapMarkerClicked($event)"
      />
    }
  `,
})
export class MapWidget extends MapInputs {
  /** The map offers its view from the street. */
  @Input() streetViewControl?: boolean;
  /** For the widget around it. */
  @Output() readonly mapClickedEvent = new EventEmitter<Position>();
  /**
   * Hands on the marker itself, not just its position.
   */
  @Output() readonly markerClickedEvent = new EventEmitter<Marker>();

  /**
   * The widget around it hears of the tap first. The map gives a position and no browser event, so
   * `report` gets undefined in the event's place.
   */
  protected mapClicked(position: Position): void {
    this.mapClickedEvent.emit(position);
    this.report('mapClicked', undefined, position);
  }

  /**
   * Goes the same two ways, in the same order, with the marker as payload.
   */
  protected mapMarkerClicked(marker: Marker): void {
    this.markerClickedEvent.emit(marker);
    this.report('markerClicked', undefined, marker);
  }
}
