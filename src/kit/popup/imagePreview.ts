// In a module of its own, so that pages load it with the first preview.
import 'vant/es/image-preview/style'
export { showImagePreview } from 'vant/es/image-preview'
