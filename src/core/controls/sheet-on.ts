/** Whether a sheet is open, and what it is about. That stays while the sheet sinks. */
export class SheetOn<Thing> {
  isOpen = false;
  about?: Thing;

  open(thing: Thing): void {
    this.about = thing;
    this.isOpen = true;
  }

  close(): void {
    this.isOpen = false;
  }
}
