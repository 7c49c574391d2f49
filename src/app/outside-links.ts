import { inject } from '@angular/core';
import { onOutsideLink } from '#base/markup';
import { BridgeService } from '#core/bridge/bridge-service';

/** Links in markup open in the browser inside the app; without a phone, in a tab of their own. */
export function openOutsideLinks(phone = inject(BridgeService)): void {
  onOutsideLink((title, address) =>
    phone.openSignOnLink(title, address).subscribe({ error: () => open(address, '_blank', 'noopener') }),
  );
}
