/** Stands for the widget's own `payload`, which it hands back as it got it. */
type Own = unknown;

/**
 * All that widgets report, and the payload that comes with it. A type is named like the handler that reports it,
 * and means the same in every widget.
 */
export interface WidgetEvents {
  actionClicked: Own;
  buttonClicked: Own;
  iconClicked: Own;
  itemClicked: Own;
  labelClicked: Own;
  valueChanged: unknown;
}

export type EventType = keyof WidgetEvents;

export interface WidgetEvent<Type extends EventType = EventType> {
  readonly type: Type;
  /** What the customer did. */
  readonly originalEvent?: Event;
  readonly payload: WidgetEvents[Type];
}
