/** What the other screens before the sign-on share with this one. */
export { Backdrop } from './parts/backdrop';
export { askForMaintenance, MaintenanceBanner } from './parts/maintenance-banner';
