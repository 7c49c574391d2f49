import { Component } from '@angular/core';
import { expect, it, vi } from 'vitest';
import { show, startApp } from './screen';

@Component({ template: '{{ state }}' })
class Waiting {
  state = 'busy';

  constructor() {
    void this.load();
  }

  private async load(): Promise<void> {
    await new Promise((resolve) => setTimeout(resolve));
    this.state = 'ready';
  }
}

it('redraws a screen that goes on after an await', async () => {
  startApp();
  const { nativeElement } = await show(Waiting);
  await vi.waitFor(() => expect((nativeElement as HTMLElement).textContent).toBe('ready'));
});
