/** A tap or a step of a gesture, whatever made it. The keyboard counts as a mouse. */
export interface UiuxActionEvent {
  readonly type: 'MOUSE' | 'TOUCH';
  readonly EventClass: typeof MouseEvent | typeof TouchEvent;
  readonly eventData: MouseEvent | TouchEvent;
}

export function actionEvent(eventData: MouseEvent | TouchEvent): UiuxActionEvent {
  if (!(eventData instanceof MouseEvent)) return { type: 'TOUCH', EventClass: TouchEvent, eventData };
  const byFinger = 'pointerType' in eventData && eventData.pointerType === 'touch';
  return { type: byFinger ? 'TOUCH' : 'MOUSE', EventClass: MouseEvent, eventData };
}
