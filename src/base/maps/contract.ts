/** What the app and a map script say to each other. A deployment supplies the script; `stand-ins/maps` is one. */

/** Degrees, as satellites give them. Converting them is the script's matter. */
export interface Position {
  readonly lat: number;
  readonly lng: number;
}

export interface Marker extends Position {
  readonly iconUrl?: string;
  /** Its name for screen readers, and what its window says. */
  readonly label?: string;
}

export interface MapPlan<Place extends Marker = Marker> {
  readonly centre: Position;
  readonly markers: readonly Place[];
  /** 0 is the world and each step halves it. Without one, the view is fitted to the centre and the markers. */
  readonly zoom?: number;
  /** Where the customer is. */
  readonly own?: Position;
  /** The service offers its view from the street, if it has one. */
  readonly streetViewControl?: boolean;
  onPick?(marker: Place): void;
  /** A tap beside all markers. */
  onTap?(position: Position): void;
}

/** A script hands this to the function that the `callback` of its address names. What comes back takes the map away. */
export type DrawMap = (holder: HTMLElement, plan: MapPlan) => () => void;
