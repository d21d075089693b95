export { SceneListScreen as default } from '@/scenes/scene-list-screen';
