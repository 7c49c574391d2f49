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
import { hasMaps, type Marker, type Position, showMap } from '#base/maps/map';
import { isSame } from '#base/same';
import { Scope } from '#base/scope';
import { BlockFailure } from '../block-failure/block-failure';
import type { Change, Changes } from '../core/changes';
import { LumoraUiuxBase } from '../core/uiux-base';

/** Providers write numbers as texts, too. */
type Degrees = number | string;

/** A map with markers. Where the deployment has no map service it is not drawn. */
@Component({
  selector: 'lv-googlemaps',
  imports: [BlockFailure],
  host: { '[hidden]': '!hasMaps' },
  template: `
    <div #holder class="holder" [class.shimmer]="stage() === 'loading'" [hidden]="stage() === 'failed'"></div>
    @if (stage() === 'failed') {
      <lumora-block-failure (retry)="draw()" />
    }
  `,
  styles: `
    :host {
      display: grid;
    }

    .holder {
      min-height: 16rem;
      overflow: hidden;
      border-radius: var(--radius-m);
    }
  `,
})
export class MapView extends LumoraUiuxBase {
  /** The middle of the map. */
  @Input() latitude?: Degrees;
  @Input() longitude?: Degrees;
  /** Without one, the view is fitted to the markers. */
  @Input() zoom?: number;
  /** The places to mark. */
  @Input() markers?: readonly Marker[];
  /** The service offers its view from the street, if it has one. */
  @Input() streetViewControl?: boolean;
  /** The place that was tapped, beside all markers. */
  @Output() readonly mapClick = new EventEmitter<Position>();
  /** The marker, as it was given. */
  @Output() readonly markerClick = new EventEmitter<Marker>();

  @ViewChild('holder', { static: true }) private holder!: ElementRef<HTMLElement>;

  protected readonly hasMaps = hasMaps();
  protected readonly stage = signal<'loading' | 'shown' | 'failed'>('loading');
  private readonly zone = inject(NgZone);
  private showing = new Scope();

  protected draw(): void {
    this.showing.end();
    const showing = (this.showing = new Scope());
    const markers = this.markers ?? [];
    const given = { lat: Number(this.latitude), lng: Number(this.longitude) };
    const centre = Number.isFinite(given.lat + given.lng) ? given : markers[0];
    this.stage.set('loading');
    if (!this.hasMaps || !centre) return;
    const shown = this.zone.runOutsideAngular(() =>
      showMap(this.holder.nativeElement, {
        centre,
        markers,
        zoom: this.zoom,
        streetViewControl: this.streetViewControl,
        onPick: (marker) => this.zone.run(() => this.markerClick.emit(marker)),
        onTap: (position) => this.zone.run(() => this.mapClick.emit(position)),
      }),
    );
    showing.onEnd(shown.destroy);
    showing.during(shown.drawn).then(
      () => this.stage.set('shown'),
      () => this.stage.set('failed'),
    );
  }

  /** A provider that says the same again must not undo where the customer has moved the map. */
  protected override lvOnChanges(changes: Changes): void {
    const isNews = (change?: Change) =>
      change?.firstChange || !isSame(change?.previousValue, change?.currentValue);
    if (Object.values(changes).some(isNews)) this.draw();
  }

  protected override lvOnDestroy(): void {
    this.showing.end();
  }
}
