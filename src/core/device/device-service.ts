import { Injectable } from '@angular/core';

interface DeviceInfo {
  readonly device: 'android' | 'iphone' | 'ios';
  /** As the push service names it. */
  readonly deviceType: 'Android' | 'iOS';
}

@Injectable({ providedIn: 'root' })
export class DeviceService {
  /** Whatever is neither an Android device nor an iPhone counts as an iPad, as on the legacy pages. */
  getDeviceInfo(): DeviceInfo {
    const agent = navigator.userAgent.toLowerCase();
    if (agent.includes('android')) return { device: 'android', deviceType: 'Android' };
    return { device: agent.includes('iphone') ? 'iphone' : 'ios', deviceType: 'iOS' };
  }
}
