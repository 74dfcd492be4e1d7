export { Label } from '@/app/components/Label';
